#include "core/dates/dates.h"
#include "core/dates/timer_utility.h"
#include "engine/scene/world.h"
#include <gtest/gtest.h>

TEST(Dates, MomentsBecomeDatesAndBack)
{
    EXPECT_EQ(UnixTimeStampToDateTime(int64_t(1500)), (DateTime{1970, 1, 1, 0, 0, 1, 0, true}));
    EXPECT_EQ(UnixTimeStampToDateTime(1500.0), (DateTime{1970, 1, 1, 0, 0, 1, 500000, true}));
    const DateTime leapDay{2024, 2, 29, 23, 59, 58, 250000, true};
    EXPECT_EQ(UnixTimeStampToDateTime(ToUnixTimestamp(leapDay) * 1000), leapDay);
    EXPECT_EQ(ToUnixTimestampMilliSecLong(leapDay), 1709251198250);
    EXPECT_TRUE(IsSameDate(leapDay, ToDateOnly(leapDay)));
    EXPECT_EQ(HrsDifferenceBetweenDates({2024, 1, 1, 0, 0}, {2024, 1, 1, 2, 30}), 2);
    EXPECT_EQ(HrsDifferenceBetweenDates({2024, 1, 1, 3, 30}, {2024, 1, 1, 0, 0}), -4);
}

TEST(Dates, TextsInTheSchoolsForms)
{
    const struct {
        const char* text;
        DateTime date;
    } cases[] = {
        {"2024-03-07T08:30:05.000012", {2024, 3, 7, 8, 30, 5, 12}},
        {"2024-03-07T08:30:05", {2024, 3, 7, 8, 30, 5}},
        {"2024-03-07 08:30:05", {2024, 3, 7, 8, 30, 5}},
        {"03/07/2024", {2024, 3, 7}},
        {"03/07/2024 14:30:05 PM", {2024, 3, 7, 14, 30, 5}},
        {"03-07-2024", {2024, 3, 7}},
        {"03.07.2024", {2024, 3, 7}},
        {"2024/03/07", {}},
        {"3/7/2024", {}},
        {"02/30/2024", {}},
        {"03/07/2024 ", {}},
        {"", {}},
    };
    for (const auto& c : cases)
        EXPECT_EQ(ToDateTime(c.text), c.date) << c.text;
}

TEST(Dates, TheSchoolsFirstAnswerSetsItsClock)
{
    DateUtils::SERVER_TIMESTAMP = -1;
    DateUtils::SetServerTimeStamp(5000);
    DateUtils::SetServerTimeStamp(9000);
    EXPECT_EQ(DateUtils::SERVER_TIMESTAMP, 5000);
    EXPECT_NEAR(ToUnixTimestamp(DateUtils::ServerDateTime()), 5 + Time::Real(), 0.5);
}

namespace {
class Host final : public Component {
public:
    DESCRIBE(Host, Component)
};
COMPONENT(Host);
}

TEST(Dates, TimersShowSeconds)
{
    EXPECT_EQ(TimerUtility::ConvertSecondsToHHSSFormat(59), "00:59");
    EXPECT_EQ(TimerUtility::ConvertSecondsToHHSSFormat(75), "01:15");
    EXPECT_EQ(TimerUtility::ConvertSecondsToSSMMHHFormat(3700), "01:01:40");

    Host& host = Make("Host", nullptr).Add<Host>();
    std::string shown;
    int ends = 0;
    const auto pass = [](double seconds) {
        for (double t = 0; t < seconds; t += 0.05)
            World::Frame(0.05);
    };
    TimerUtility timer;
    timer.StartTimer(host, 1, [&](std::string_view text) { shown += std::string(text) + " "; }, [&] { ++ends; });
    pass(1.5);
    EXPECT_EQ(ends, 0);
    pass(1);
    EXPECT_EQ(shown, "00:01 00:00 ");
    EXPECT_EQ(ends, 1);

    timer.StartInfiniteTimer(host, nullptr, 10);
    pass(2.5);
    EXPECT_TRUE(timer.isTimerRunning());
    host.After(1, [&] { ++ends; });
    timer.StopInfiniteTimer();
    pass(2);
    EXPECT_EQ(ends, 2) << "what else its host waits for still comes";
    EXPECT_EQ(timer.TimePassed(), 12);
    host.Destroy();
}
