#pragma once
#include <string_view>
#include <type_traits>

namespace engine {

/// A value in a log line. All types of values are turned into this one, so that the code for formatting is compiled
/// only once, in log.cpp.
struct LogValue {
    enum class Sort : unsigned char { Whole, Number, YesNo, Text } _sort;
    union {
        long long _whole;
        double _number;
        bool _yesNo;
        std::string_view _text;
    };

    template <class T>
        requires(std::is_integral_v<T> || std::is_enum_v<T>)
    LogValue(T value) : _sort(Sort::Whole), _whole(static_cast<long long>(value))
    {}
    LogValue(bool value) : _sort(Sort::YesNo), _yesNo(value) {}
    LogValue(float value) : _sort(Sort::Number), _number(value) {}
    LogValue(double value) : _sort(Sort::Number), _number(value) {}
    LogValue(std::string_view value) : _sort(Sort::Text), _text(value) {}
    template <class T>
        requires(!std::is_arithmetic_v<T> && std::is_convertible_v<const T&, std::string_view>)
    LogValue(const T& value) : _sort(Sort::Text), _text(value)
    {}
    template <class T>
        requires requires(const T& value) { std::string_view(value.Text()); }
    LogValue(const T& value) : _sort(Sort::Text), _text(value.Text())
    {}
};

void WriteLog(bool isError, std::string_view format, const LogValue* values, int count);

/// Writes a line to the log: Log("{} of {} pages", done, all)
template <class... A>
void Log(std::string_view format, const A&... values)
{
    const LogValue list[] = {LogValue(values)..., LogValue(0)};
    WriteLog(false, format, list, sizeof...(A));
}
/// Writes an error line to the log. Use it when something is wrong: tests that play whole lessons fail if there is such
/// a line.
template <class... A>
void LogError(std::string_view format, const A&... values)
{
    const LogValue list[] = {LogValue(values)..., LogValue(0)};
    WriteLog(true, format, list, sizeof...(A));
}
int ErrorCount(); // error lines since the start

}
