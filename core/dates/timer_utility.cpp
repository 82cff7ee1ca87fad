#include "core/dates/timer_utility.h"

static Routine CountDown(int seconds, Function<void(int)> everySecond, Action end)
{
    for (; seconds >= 0; --seconds) {
        everySecond(seconds);
        co_await Seconds(1);
    }
    if (end)
        end();
}

static Routine CountUp(std::shared_ptr<int> seconds, TimerUtility::Show text)
{
    for (;; ++*seconds) {
        if (text)
            text(TimerUtility::ConvertSecondsToHHSSFormat(*seconds));
        co_await Seconds(1);
    }
}

void TimerUtility::StartTimer(Component& host, int seconds, Show text, Action end)
{
    const auto show = [text](int left) {
        if (text)
            text(ConvertSecondsToHHSSFormat(left));
    };
    host.StopAll();
    host.Start(CountDown(seconds, show, std::move(end)));
}

void TimerUtility::StartTimerWithCallback(Component& host, int seconds, Action everySecond, Action end)
{
    host.StopAll();
    host.Start(CountDown(seconds, [everySecond](int) { everySecond(); }, std::move(end)));
}

void TimerUtility::StartInfiniteTimer(Component& host, Show text, int from)
{
    Component::Stop(_counting);
    _passed = std::make_shared<int>(from);
    _isRunning = true;
    _counting = host.Start(CountUp(_passed, std::move(text)));
}

void TimerUtility::StopInfiniteTimer()
{
    _isRunning = false;
    Component::Stop(_counting);
}

static std::string TwoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

std::string TimerUtility::ConvertSecondsToHHSSFormat(int seconds)
{
    return TwoDigits(seconds / 60) + ":" + TwoDigits(seconds % 60);
}

std::string TimerUtility::ConvertSecondsToSSMMHHFormat(int seconds)
{
    return TwoDigits(seconds / 3600) + ":" + ConvertSecondsToHHSSFormat(seconds % 3600);
}
