#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"

namespace pipes {

/// A level's clock. The child loses stars as time passes, but can add time, a few times in all.
class Timer final : public Component {
public:
    void SetUp(int starsTimePeriod); // the clock stands still until isPaused is cleared
    int TimeLeft() const { return 4 * _period - _hundredths / 100; }
    bool IncreaseTime(); // in the first second, does nothing and returns false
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
