#pragma once
#include <cstdint>
#include <string_view>

/// A date with its time of day, in UTC or in the device's local time.
struct DateTime {
    int _year = 1, _month = 1, _day = 1;
    int _hour = 0, _minute = 0, _second = 0, _microsecond = 0;
    bool _isUtc = false;
    static DateTime Now(); // local
    bool operator==(const DateTime&) const = default;
};

DateTime UnixTimeStampToDateTime(double milliseconds);  // UTC
DateTime UnixTimeStampToDateTime(int64_t milliseconds); // UTC, without fractions of a second
double ToUnixTimestamp(const DateTime& date);           // seconds
int64_t ToUnixTimestampLong(const DateTime& date);      // whole seconds
int64_t ToUnixTimestampMilliSecLong(const DateTime& date);

bool IsSameDate(const DateTime& a, const DateTime& b); // ignores the time of day; doesn't convert UTC to local time
bool IsSameDate(double milliseconds, const DateTime& date);
DateTime ToDateOnly(const DateTime& date);
int DaysOfMonth(int year, int month);
int WeekdayOf(const DateTime& date); // Sunday is 0

/// Reads a date in one of the seven forms that the school uses, such as 2024-03-07T08:30:00 or 03/07/2024. Any other
/// text gives 1 January of the year 1.
DateTime ToDateTime(std::string_view text);

/// Estimates the present time on the school's server: the time in the server's first answer, plus the time since the
/// app's start. The estimate is ahead by the time from the start to that answer. Nothing in the app uses the estimate.
struct DateUtils {
    static int64_t SERVER_TIMESTAMP; // milliseconds since 1970; -1 before the first answer
    static void SetServerTimeStamp(int64_t milliseconds);
    static DateTime ServerDateTime();
};

/// Returns the hours from `lower` to `upper`, rounded to a whole number. Halves are rounded to the even number: 0.5
/// gives 0, and 1.5 gives 2.
int HrsDifferenceBetweenDates(const DateTime& lower, const DateTime& upper);
