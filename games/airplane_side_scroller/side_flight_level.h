#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/host/store/game_constants.h"

namespace airplane_side_scroller {

class SideFlightLevel;

/// Which goals of a level the child has reached.
struct LevelStars {
    bool _time = false, _stars = false, _crash = false, _all = false;
};

std::string LevelKey(int level, std::string_view what); // the key under which a result is stored, such as "level_2_all"
std::string CurrentResultKey(std::string_view what);    // the same for the flight that has just ended
std::string NiceTime(float seconds);                    // minutes, seconds and hundredths, such as "1:05:20"

/// Knows which level is being played, and which goals the child has reached in each level.
class SideFlightGameController final : public Singleton<SideFlightGameController> {
public:
    static constexpr int Levels = 3;

    void Mode(std::string_view mode) { _mode = mode; }
    void ModeActivate();
    static LevelStars GetLevelStars(int level, bool current);
    static int GetLevelStarCount();

    int _currentLvl = 0;
    Ref<SideFlightLevel> _level;
    Needed<Text> _timeText, _timeGoalText, _starText;
    Ref<Object> _completeScreen;

private:
    std::string _mode = "Start";

    DESCRIBE(SideFlightGameController, Singleton<SideFlightGameController>, _timeText, _timeGoalText, _starText,
             _completeScreen, Mode, ModeActivate)
};

/// One level. It measures the time, counts stars and crashes, and ends when the plane is at the end of the course.
class SideFlightLevel final : public Component {
public:
    void StartTimer() { _isTiming = true; }
    void AddStars(int stars);
    void Crash();
    void Goal();

    float Seconds() const { return _levelTimer; } // the time of all attempts together
    int Stars() const { return _starCounter; }
    int Crashes() const { return _crashCounter - 1; }

private:
    void OnStart() override;
    void OnFrame() override;
    void KeepRecords() const;
    void GoalAfter() const;

    float _timeGoal = 20;
    int _crashMax = 0;

    float _levelTimer = 0;
    bool _isTiming = false;
    int _starCounter = 0, _starMax = 0;
    int _crashCounter = 1; // the number of crashes plus 1, because a stored 0 means "never finished"

    DESCRIBE(SideFlightLevel, Component, _timeGoal, _crashMax)
};

}
