#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"

namespace pipes {

/// The clock of a level. The child loses stars as time passes. The child can also add time, but only a few times in the
/// whole game.
class Timer final : public Component {
public:
    void SetUp(int starsTimePeriod); // sets the clock, which doesn't run until isPaused is false
    int TimeLeft() const { return 4 * _period - _hundredths / 100; }
    // Gives the child back some of the time that has passed. Does nothing and returns false in the first second of a
    // level, when there is hardly any time to give back.
    bool IncreaseTime();
    void ResetIncCounter() { SetIncCount(Extensions); }

    bool isPaused = true;
    int starsCount = 3;
    int incCount = 0; // how often the child can still add time
    Event<> _starDropped, _ranOut;

    static constexpr std::string_view incCountKey = "TimeIncrement";

private:
    static constexpr int Extensions = 3;
    void Wait();
    void ApplyTime();
    void SetProgress();
    void SetIncCount(int count);

    Needed<Text> timeIncCountText;
    Ref<Text> uiText;
    Needed<Slider> _bar;
    std::vector<Ref<Object>> levelStars; // the last one disappears first
    Colour timeInitialColor, timeOutColor;
    int _period = 20, _hundredths = 0;

    DESCRIBE(Timer, Component, uiText, timeIncCountText, _bar, levelStars, timeInitialColor, timeOutColor)
};

}
