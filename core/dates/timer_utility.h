#pragma once
#include "engine/core.h"
#include <memory>

/// Counts seconds and can show them on screen. StartTimer and StartTimerWithCallback count down to 0.
/// StartInfiniteTimer counts up.
///
/// The counting is a routine of the component `host`. Be careful: StartTimer and StartTimerWithCallback first end all
/// other routines of `host`, not only an earlier countdown.
class TimerUtility {
public:
    using Show = Function<void(std::string_view)>; // shows the time on screen; pass nullptr to show nothing

    void StartTimer(Component& host, int seconds, Show text, Action end);
    void StartTimerWithCallback(Component& host, int seconds, Action everySecond, Action end);
    void StartInfiniteTimer(Component& host, Show text, int from);
    void StopInfiniteTimer();

    // These are about the infinite timer.
    bool isTimerRunning() const { return _isRunning; }
    int TimePassed() const { return _passed ? *_passed : 0; }

    /// Despite its name, this returns minutes and seconds: 75 gives "01:15". The digits are Western, even if the app is
    /// in Arabic.
    static std::string ConvertSecondsToHHSSFormat(int seconds);
    static std::string ConvertSecondsToSSMMHHFormat(int seconds); // 3700 gives "01:01:40"

private:
    Ref<Job> _counting;
    std::shared_ptr<int> _passed; // shared with the counting routine, which may outlive this object
    bool _isRunning = false;
};
