#include "games/match_kit/goal_views.h"
#include "engine/draw/effects/particles.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_store.h"
#include "games/kit/meters.h"
#include "games/match_kit/object_pool.h"
#include <algorithm>
#include <utility>

namespace match_kit {

COMPONENT(GoalUi);
COMPONENT(ProgressBar);
COMPONENT(LevelPopup);

static int Missing(const GoalProgress& goal) { return std::max(0, goal._target - goal._collected); }

static void ShowMissing(Object& element, int missing, bool crossed)
{
    element.Find<Text>("Amount")->SetNumber(missing);
    element.Find("Amount")->SetShown(missing > 0 && !crossed);
    element.Find("Cross")->SetShown(missing > 0 && crossed);
    element.Find("Tick")->SetShown(missing == 0);
}

void GoalUi::SetGoals(const std::vector<GoalProgress>& goals, bool crossesOpenOnes)
{
    while (Owner().ChildCount())
        Owner().Child(0).Destroy();
    _missing.clear();
    for (const GoalProgress& goal : goals) {
        Object& element = Copy(*_element, &Owner());
        element.Find<Image>("Icon")->SetPicture(goal._icon);
        ShowMissing(element, _missing.emplace_back(Missing(goal)), crossesOpenOnes);
    }
}

void GoalUi::UpdateGoals(const std::vector<GoalProgress>& goals)
{
    for (size_t i = 0; i < _missing.size(); ++i) {
        const int missing = Missing(goals[i]);
        if (std::exchange(_missing[i], missing) == missing)
            continue;
        Object& element = Owner().Child(i);
        ShowMissing(element, missing, false);
        Tween::Punch(*element.Find("Icon"), 0.3f);
        if (missing == 0) {
            Burst("Stars", *element.Find("Icon"));
            AudioController::Current().PlayVictoryMsg();
        }
    }
}

int StarsFor(int score, const StarScores& marks)
{
    return int(std::ranges::count_if(marks, [score](int mark) { return score >= mark; }));
}

void KeepBest(int level, int score, int stars)
{
    if (stars > 0)
        GameStore::Raise("level_stars_" + std::to_string(level), stars);
    GameStore::Raise("level_score_" + std::to_string(level), score);
}

int BestStars(int level)
{
    const int stars = GameStore::GetInt("level_stars_" + std::to_string(level));
    return stars >= 1 && stars <= 3 ? stars : 0;
}

void LightStars(Object& starRow, int count)
{
    for (int star = 1; star <= 3; ++star)
        starRow.Find("Star" + std::to_string(star) + "/Full")->SetShown(star <= count);
}

static float PartOf(int score, int whole) { return float(std::min(100, score * 100 / std::max(1, whole))) / 100; }

void ProgressBar::Fill(const StarScores& marks)
{
    _marks = marks;
    const float width = _bar->Owner().Size()._x;
    for (size_t i = 0; i < _stars.size(); ++i) // the bar fills from right to left
        _stars.at(i)->SetAnchored({width / 2 - (width * PartOf(marks[i], marks[2]) - 10), _stars.at(i)->Anchored()._y});
    UpdateProgressBar(0);
}

void ProgressBar::UpdateProgressBar(int score)
{
    _bar->SetSilently(PartOf(score, _marks.at(2)));
    for (size_t i = 0; i < _stars.size(); ++i)
        _stars.at(i)->Find("Full")->SetShown(score >= _marks.at(i));
}

void ShowScoreText(ObjectPool& texts, int score, Point at)
{
    Object& object = texts.Lend(at, 1.05f);
    Text& text = *object.Get<Text>();
    text.SetText("+" + std::to_string(score));
    text.SetOpacity(1);
    Tween::MoveY(object, at._y + 150, 1).Ease(Ease::SineInOut);
    Tween::FadeTo(object, 0, 0.5f).Delay(0.5f);
}

void ShowCrumbs(ObjectPool& crumbs, Colour colour, Point at)
{
    Particles& particles = *crumbs.Lend(at, 1).Get<Particles>();
    particles.Clear();
    particles.SetColour(colour);
    particles.Play();
}

}
