#pragma once
#include "engine/core.h"
#include <memory>

/// Counts seconds, and may show them on screen. StartTimer and StartTimerWithCallback count down to 0, the infinite
/// timer counts up. The counting is a routine of the component `host`. Starting a countdown ends all other routines of
/// that component.
class TimerUtility {
public:
    using Show = Function<void(std::string_view)>; // puts the time into a text on screen; may be empty

    void StartTimer(Component& host, int seconds, Show text, Action end);
    void StartTimerWithCallback(Component& host, int seconds, Action everySecond, Action end);
    void StartInfiniteTimer(Component& host, Show text, int from);
    void StopInfiniteTimer();

    // These are about the infinite timer.
    bool isTimerRunning() const { return _isRunning; }
    int TimePassed() const { return _passed ? *_passed : 0; }

    static std::string ConvertSecondsToHHSSFormat(int seconds);   // 75 gives "01:15", in Western digits even in Arabic
    static std::string ConvertSecondsToSSMMHHFormat(int seconds); // 3700 gives "01:01:40"

private:
    Ref<Job> _counting;
    std::shared_ptr<int> _passed; // shared: the routine counts on if this timer is destroyed
    bool _isRunning = false;
};
