#include "tashkeel.h"
#include "arabic_fixer.h"
#include "engine/text/text.h"
#include <algorithm>

bool ContainsTashkeel(std::string_view text) { return !ReturnIndexesOfTashkeels(text).empty(); }

std::string RemoveTashkeels(std::string_view text)
{
    std::u16string units = engine::Utf16(text);
    std::erase_if(units, IsTashkeel);
    return engine::Utf8(units);
}

std::string RemoveAllOccurrenceOfTashkeel(std::string_view text, char16_t tashkeel)
{
    std::u16string units = engine::Utf16(text);
    std::erase(units, tashkeel);
    return engine::Utf8(units);
}

int LengthWithoutTashkeels(std::string_view text)
{
    const std::u16string units = engine::Utf16(text);
    return int(units.size() - size_t(std::count_if(units.begin(), units.end(), IsTashkeel)));
}

std::vector<int> ReturnIndexesOfTashkeels(std::string_view text)
{
    std::vector<int> indexes;
    const std::u16string units = engine::Utf16(text);
    for (size_t i = 0; i < units.size(); ++i)
        if (IsTashkeel(units[i]))
            indexes.push_back(int(i));
    return indexes;
}

std::string RemoveTashkeelAtIndex(std::string_view text, char16_t taskheelToRemove, int atIndex)
{
    std::u16string units = engine::Utf16(text);
    int letter = -1;
    for (size_t i = 0; i + 1 < units.size(); ++i)
        if (!IsTashkeel(units[i]) && ++letter == atIndex) {
            if (IsTashkeel(taskheelToRemove) && units[i + 1] == taskheelToRemove)
                return engine::Utf8(units.erase(i + 1, 1));
            break;
        }
    return std::string(text);
}

std::string SubStringWithTashkeels(std::string_view text, int startingIndex, int length)
{
    const std::u16string units = engine::Utf16(text);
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
    return engine::Utf8(piece);
}

std::string ToRtlTxt(std::string_view text)
{
    return ArabicFixer::Fix(text, {.showTashkeel = false, .useHinduNumbers = true});
}

std::vector<std::u16string> ToRtlSubstrings(const engine::Text& element)
{
    std::vector<std::u16string> groups;
    engine::Typeface* face = engine::Typeface::Of(element.GetFont());
    bool isOpen = false; // the last group still waits for the letter that carries its marks
    for (const char16_t c : engine::Utf16(element.GetText())) {
        if (!isOpen)
            groups.emplace_back();
        groups.back() += c;
        isOpen = IsTashkeel(c) || c == u'\n' || (face && face->Look(c)._advance == 0);
    }
    return groups;
}
