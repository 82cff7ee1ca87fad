#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include "games/match_kit/base_scene.h"
#include <array>

namespace match_kit {

class ObjectPool;

/// How far the child has come with one thing to collect.
struct GoalProgress {
    Picture _icon;
    int _target = 0, _collected = 0;
};

/// A row or column of goals. Each has a picture, and the number that is still missing or a tick.
class GoalUi final : public Component {
public:
    void SetGoals(const std::vector<GoalProgress>& goals, bool crossesOpenOnes = false);
    void UpdateGoals(const std::vector<GoalProgress>& goals); // makes the goals that have changed jump

private:
    Needed<Object> _element;
    std::vector<int> _missing;

    DESCRIBE(GoalUi, Component, _element)
};

using StarScores = std::array<int, 3>;
int StarsFor(int score, const StarScores& marks);
void KeepBest(int level, int score, int stars);
int BestStars(int level);
void LightStars(Object& starRow, int count); // starRow: a copy of the packed object Kit/StarRow

/// Shows how far the score has come on its way to three stars.
class ProgressBar final : public Component {
public:
    void Fill(const StarScores& marks);
    void UpdateProgressBar(int score);

private:
    Needed<Slider> _bar;
    std::vector<Ref<Object>> _stars;
    StarScores _marks{1, 1, 1};

    DESCRIBE(ProgressBar, Component, _bar, _stars)
};

/// Shows a level's number, score, stars and goals, before the level begins and after it.
class LevelPopup : public Popup {
public:
    void SetLevel(int level) { levelText->SetNumber(level); }
    void SetScore(int score) { scoreText->SetNumber(score); }
    void SetStars(int count) { LightStars(*_stars, count); }

    Ref<GoalUi> goalGroup;

private:
    Needed<Text> levelText, scoreText;
    Needed<Object> _stars;

    DESCRIBE(LevelPopup, Popup, levelText, scoreText, _stars, goalGroup)
};

void ShowScoreText(ObjectPool& texts, int score, Point at); // rises and fades
void ShowCrumbs(ObjectPool& crumbs, Colour colour, Point at);

}
