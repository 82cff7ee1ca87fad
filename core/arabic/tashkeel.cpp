#include "tashkeel.h"
#include "arabic_extensions.h"
#include "arabic_fixer.h"
#include <algorithm>

namespace Extensions {

bool IsTashkeel(char16_t c) { return ArabicExtensions::IsTashkeel(c); }

bool ContainsTashkeel(std::string_view text) { return !ReturnIndexesOfTashkeels(text).empty(); }

std::string RemoveTashkeels(std::string_view text)
{
    std::u16string units = Utf16(text);
    std::erase_if(units, IsTashkeel);
    return Utf8(units);
}

std::string RemoveAllOccurrenceOfTashkeel(std::string_view text, char16_t tashkeel)
{
    std::u16string units = Utf16(text);
    std::erase(units, tashkeel);
    return Utf8(units);
}

int LengthWithoutTashkeels(std::string_view text)
{
    const std::u16string units = Utf16(text);
    return int(units.size() - size_t(std::count_if(units.begin(), units.end(), IsTashkeel)));
}

std::vector<int> ReturnIndexesOfTashkeels(std::string_view text)
{
    std::vector<int> indexes;
    const std::u16string units = Utf16(text);
    for (size_t i = 0; i < units.size(); ++i)
        if (IsTashkeel(units[i]))
            indexes.push_back(int(i));
    return indexes;
}

std::string RemoveTashkeelAtIndex(std::string_view text, char16_t taskheelToRemove, int atIndex)
{
    std::u16string units = Utf16(text);
    int letter = -1;
    for (size_t i = 0; i + 1 < units.size(); ++i)
        if (!IsTashkeel(units[i]) && ++letter == atIndex) {
            if (IsTashkeel(taskheelToRemove) && units[i + 1] == taskheelToRemove)
                return Utf8(units.erase(i + 1, 1));
            break;
        }
    return std::string(text);
}

std::string SubStringWithTashkeels(std::string_view text, int startingIndex, int length)
{
    const std::u16string units = Utf16(text);
    size_t start = size_t(std::max(startingIndex, 0));
    for (size_t i = 0; i < start; ++i) {
        if (i == units.size())
            return {};
        start += IsTashkeel(units[i]);
    }
    std::u16string piece;
    int letters = 0;
    for (size_t i = start; i < units.size(); ++i) {
        piece += units[i];
        letters += !IsTashkeel(units[i]);
        if (letters == length)
            break;
    }
    return Utf8(piece);
}

std::string ToRtlTxt(std::string_view text)
{
    return ArabicFixer::Fix(text, {.showTashkeel = false, .useHinduNumbers = true});
}

}
