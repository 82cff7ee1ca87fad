#include "numbers.h"
#include <algorithm>
#include <cmath>

namespace engine {

std::string Whole(double number, int digits)
{
    const long long rounded = std::llround(number);
    std::string text = std::to_string(std::llabs(rounded));
    if (int(text.size()) < digits)
        text.insert(0, size_t(digits) - text.size(), '0');
    return rounded < 0 ? '-' + text : text;
}

std::string Decimal(double number, int places)
{
    if (places <= 0)
        return Whole(number);
    std::string text = Whole(number * std::pow(10, places), places + 1);
    return text.insert(text.size() - size_t(places), 1, '.');
}

std::string Thousands(double number)
{
    std::string text = Whole(number);
    const size_t first = text.starts_with('-') ? 1 : 0;
    for (size_t at = text.size(); at > first + 3;)
        text.insert(at -= 3, 1, ',');
    return text;
}

std::string MinutesAndSeconds(double seconds)
{
    const double whole = std::floor(std::max(seconds, 0.0));
    return Whole(std::floor(whole / 60), 2) + ':' + Whole(std::fmod(whole, 60), 2);
}

char16_t AsInNumbers(char16_t code)
{
    constexpr char16_t ArabicZero = 0x660, ArabicPoint = 0x66B, PersianZero = 0x6F0;
    for (const char16_t zero : {ArabicZero, PersianZero})
        if (code >= zero && code <= zero + 9)
            return char16_t('0' + code - zero);
    return code == ArabicPoint ? u'.' : code;
}

}
