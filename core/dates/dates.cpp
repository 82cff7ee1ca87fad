#include "core/dates/dates.h"
#include "engine/scene/time.h"
#include <chrono>
#include <cmath>
#include <ctime>

static DateTime FromTm(const tm& t, int microsecond, bool isUtc)
{
    return {t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min, t.tm_sec, microsecond, isUtc};
}

static DateTime Utc(int64_t seconds, int microsecond)
{
    using namespace std::chrono; // a web page's time_t ends in 2038
    const sys_seconds moment{duration<int64_t>(seconds)};
    const sys_days midnight = floor<days>(moment);
    const year_month_day date(midnight);
    const int rest = int((moment - midnight).count());
    return {int(date.year()),
            int(unsigned(date.month())),
            int(unsigned(date.day())),
            rest / 3600,
            rest / 60 % 60,
            rest % 60,
            microsecond,
            true};
}

DateTime DateTime::Now()
{
    const double now = engine::Time::Utc();
    const time_t seconds = time_t(now);
    tm parts{};
    localtime_r(&seconds, &parts);
    return FromTm(parts, int((now - double(seconds)) * 1e6), false);
}

DateTime UnixTimeStampToDateTime(double milliseconds)
{
    const double seconds = std::floor(milliseconds / 1000);
    return Utc(int64_t(seconds), int(std::lround((milliseconds - seconds * 1000) * 1000)));
}

DateTime UnixTimeStampToDateTime(int64_t milliseconds) { return Utc(milliseconds / 1000, 0); }

int64_t ToUnixTimestampLong(const DateTime& date)
{
    tm parts{};
    parts.tm_year = date._year - 1900;
    parts.tm_mon = date._month - 1;
    parts.tm_mday = date._day;
    parts.tm_hour = date._hour;
    parts.tm_min = date._minute;
    parts.tm_sec = date._second;
    parts.tm_isdst = -1;
    return date._isUtc ? timegm(&parts) : mktime(&parts);
}

double ToUnixTimestamp(const DateTime& date) { return double(ToUnixTimestampLong(date)) + date._microsecond / 1e6; }

int64_t ToUnixTimestampMilliSecLong(const DateTime& date)
{
    return ToUnixTimestampLong(date) * 1000 + date._microsecond / 1000;
}

bool IsSameDate(const DateTime& a, const DateTime& b)
{
    return a._year == b._year && a._month == b._month && a._day == b._day;
}

bool IsSameDate(double milliseconds, const DateTime& date)
{
    return IsSameDate(UnixTimeStampToDateTime(milliseconds), date);
}

DateTime ToDateOnly(const DateTime& date) { return {date._year, date._month, date._day}; }

int DaysOfMonth(int year, int month)
{
    constexpr int lengths[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    const bool isLeap = year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
    return lengths[month - 1] + (isLeap && month == 2);
}

int WeekdayOf(const DateTime& date)
{
    const int64_t days = ToUnixTimestampLong({date._year, date._month, date._day, 0, 0, 0, 0, true}) / 86400;
    return int(((days + 4) % 7 + 7) % 7); // 1970 began on a Thursday
}

// ---- reading ----

/// Takes exactly `count` digits from the front.
static bool TakeNumber(std::string_view& text, size_t count, int& number)
{
    if (text.size() < count)
        return false;
    number = 0;
    for (size_t i = 0; i < count; ++i) {
        if (text[i] < '0' || text[i] > '9')
            return false;
        number = number * 10 + text[i] - '0';
    }
    text.remove_prefix(count);
    return true;
}

static bool IsReal(const DateTime& d)
{
    return d._year >= 1 && d._month >= 1 && d._month <= 12 && d._day >= 1 && d._day <= DaysOfMonth(d._year, d._month) &&
           d._hour < 24 && d._minute < 60 && d._second < 60;
}

static bool TakeHalfOfDay(std::string_view& text, DateTime& date)
{
    const bool isAfternoon = text.starts_with("PM");
    if (!isAfternoon && !text.starts_with("AM"))
        return false;
    text.remove_prefix(2);
    return (date._hour >= 12) == isAfternoon;
}

/// Reads a date in the form of the pattern, such as "MM/dd/yyyy". A group of equal letters stands for a number with as
/// many digits, and "a" stands for AM or PM. All other characters must be the same in the text.
static bool Fits(std::string_view pattern, std::string_view text, DateTime& date)
{
    date = DateTime();
    while (!pattern.empty()) {
        const char letter = pattern[0];
        size_t length = 1;
        while (length < pattern.size() && pattern[length] == letter)
            ++length;
        int* number = letter == 'y'   ? &date._year
                      : letter == 'M' ? &date._month
                      : letter == 'd' ? &date._day
                      : letter == 'H' ? &date._hour
                      : letter == 'm' ? &date._minute
                      : letter == 's' ? &date._second
                      : letter == 'f' ? &date._microsecond
                                      : nullptr;
        if (number          ? !TakeNumber(text, length, *number)
            : letter == 'a' ? !TakeHalfOfDay(text, date)
                            : !text.starts_with(letter))
            return false;
        if (!number && letter != 'a')
            text.remove_prefix(1);
        pattern.remove_prefix(length);
    }
    return text.empty() && IsReal(date);
}

DateTime ToDateTime(std::string_view text)
{
    constexpr std::string_view patterns[] = {
        "yyyy-MM-ddTHH:mm:ss.ffffff", "yyyy-MM-ddTHH:mm:ss", "yyyy-MM-dd HH:mm:ss", "MM/dd/yyyy",
        "MM/dd/yyyy HH:mm:ss a",      "MM-dd-yyyy",          "MM.dd.yyyy",
    };
    DateTime date;
    for (std::string_view pattern : patterns)
        if (Fits(pattern, text, date))
            return date;
    return {};
}

// ---- the school's clock ----

int64_t DateUtils::SERVER_TIMESTAMP = -1;

void DateUtils::SetServerTimeStamp(int64_t milliseconds)
{
    if (SERVER_TIMESTAMP == -1)
        SERVER_TIMESTAMP = milliseconds;
}

DateTime DateUtils::ServerDateTime()
{
    return UnixTimeStampToDateTime(double(SERVER_TIMESTAMP) + std::floor(engine::Time::Real() * 1000));
}

int HrsDifferenceBetweenDates(const DateTime& lower, const DateTime& upper)
{
    return int(std::nearbyint((ToUnixTimestamp(upper) - ToUnixTimestamp(lower)) / 3600));
}
