#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include "games/match_kit/base_scene.h"
#include <array>

namespace match_kit {

class ObjectPool;

/// One goal of a level. For example, the child has to collect ten leaves, and has three so far.
struct GoalProgress {
    Picture _icon;
    int _target = 0, _collected = 0;
};

/// Shows the goals in a row or column. Each has a picture, and the number that is still missing. A goal that is reached
/// has a tick instead.
class GoalUi final : public Component {
public:
    void SetGoals(const std::vector<GoalProgress>& goals, bool crossesOpenOnes = false);
    // Shows the new numbers. If a number has changed, the picture of that goal grows for a moment.
    void UpdateGoals(const std::vector<GoalProgress>& goals);

private:
    Needed<Object> _element;
    std::vector<int> _missing;

    DESCRIBE(GoalUi, Component, _element)
};

using StarScores = std::array<int, 3>;
int StarsFor(int score, const StarScores& marks);
void KeepBest(int level, int score, int stars);
int BestStars(int level);
// Lights up this many stars in starRow, which must be a copy of assets/Kit/StarRow.json.
void LightStars(Object& starRow, int count);

/// A bar that fills up as the score grows, with marks for one, two and three stars.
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

void ShowScoreText(ObjectPool& texts, int score, Point at); // shows a text such as "+20", which rises and fades
void ShowCrumbs(ObjectPool& crumbs, Colour colour, Point at);

}
