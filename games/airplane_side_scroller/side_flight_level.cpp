#include "games/airplane_side_scroller/side_flight_level.h"
#include "engine/motion/tween.h"
#include "engine/sound/speaker.h"
#include "games/airplane_side_scroller/course.h"
#include "games/airplane_side_scroller/side_flight_player.h"
#include "games/host/ui_controller.h"
#include <fmt/format.h>

namespace airplane_side_scroller {

COMPONENT(SideFlightGameController);
COMPONENT(SideFlightLevel);

static SideFlightGameController& Game() { return *SideFlightGameController::instance(); }

std::string LevelKey(int level, std::string_view what) { return fmt::format("level_{}_{}", level, what); }
std::string CurrentResultKey(std::string_view what) { return fmt::format("currentLevel_0_{}", what); }

std::string NiceTime(float seconds)
{
    const int hundredths = int(seconds * 100 + 0.5f);
    return fmt::format("{}:{:02}:{:02}", hundredths / 6000, hundredths / 100 % 60, hundredths % 100);
}

void SideFlightGameController::ModeActivate()
{
    Time::Scale = _mode == "Pause" ? 0.001f : 1;
    if (_mode == "Pause")
        SideFlightPlayer::instance()->Get<Speaker>()->SetVolume(0);
    if (_mode == "Complete" && _completeScreen)
        _completeScreen->Show();
}

LevelStars SideFlightGameController::GetLevelStars(int level, bool current)
{
    GameStore::Raise("MaxLvl", level);
    const auto goal = [&](std::string_view what) { return GameStore::GetInt(LevelKey(level, what)); };
    const auto result = [&](std::string_view what) {
        return current ? GameStore::GetInt(CurrentResultKey(what)) : goal(what);
    };
    return {._time = result("time") < goal("timeGoal"),
            ._stars = goal("starMax") >= 1 && result("stars") >= goal("starMax"),
            ._crash = result("crash") != 0 && result("crash") - 1 <= goal("crashMax"),
            ._all = result("all") == 1};
}

int SideFlightGameController::GetLevelStarCount()
{
    int stars = 0;
    for (int level = 0; level < GameStore::GetInt("MaxLvl"); ++level)
        stars += GameStore::GetInt(LevelKey(level, "levelStars"));
    return stars;
}

void SideFlightLevel::OnStart()
{
    if (!SideFlightGameController::instance())
        return SwitchOn(false);
    for (const SideFlightPickup& pickup : All<SideFlightPickup>())
        _starMax += pickup.IsStar();
    Game()._timeGoalText->SetText("/ " + NiceTime(_timeGoal));
    Game()._timeText->SetText(NiceTime(0));
    AddStars(0);
    SideFlightPlayer::instance()->Restart();
}

void SideFlightLevel::OnFrame()
{
    if (!_isTiming)
        return;
    _levelTimer += Time::Frame();
    Game()._timeText->SetText(NiceTime(_levelTimer));
}

void SideFlightLevel::AddStars(int stars)
{
    _starCounter += stars;
    Game()._starText->SetText(fmt::format("{} / {}", _starCounter, _starMax));
    if (stars > 0)
        Tween::Punch(Game()._starText->Owner());
}

void SideFlightLevel::Crash()
{
    _isTiming = false;
    ++_crashCounter;
}

void SideFlightLevel::Goal()
{
    _isTiming = false;
    KeepRecords();
    const bool metAll = _levelTimer <= _timeGoal && _starCounter == _starMax && Crashes() <= _crashMax;
    GameStore::Set(CurrentResultKey("all"), int(metAll));
    if (metAll)
        GameStore::Set(LevelKey(Game()._currentLvl, "all"), 1);
    BaseGameBehaviour::KeepResult(_starCounter, Game()._currentLvl + 1);
    AudioController::Current().PlayVictoryMsg();
    After(3, [this] { GoalAfter(); });
}

void SideFlightLevel::KeepRecords() const
{
    if (const int best = GameStore::GetInt("ASCcurrntTime"); best == 0 || float(best) > _levelTimer) {
        GameStore::Set("ASCcurrntTime", int(_levelTimer));
        GameStore::Set("ASCTimeGoal", int(_timeGoal));
        GameStore::Set("ASCNiceTime", NiceTime(_levelTimer));
    }
    if (GameStore::Raise("ASCcurrentStar", _starCounter))
        GameStore::Set("ASCMax", _starMax);
    if (const int best = GameStore::GetInt("ASCcrash"); best == 0 || best > _crashCounter) {
        GameStore::Set("ASCcrash", _crashCounter);
        GameStore::Set("ASCMaxcrash", _crashMax);
    }
}

void SideFlightLevel::GoalAfter() const
{
    const int next = Game()._currentLvl + 1;
    GameStore::Set(GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL), next);
    UIController::_uiController->CreateCustomPopup(
        {._showsScore = true, ._leadsOn = next <= SideFlightGameController::Levels, ._score = _starCounter}, next);
    Time::PhysicsStep = 0.2f; // long steps are enough: nothing flies any more
    Time::MostInAFrame = 0.3333f;
}

}
