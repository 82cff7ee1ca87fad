#include "display_order.h"
#include <algorithm>

bool IsArabic(char16_t c)
{
    return (c >= 0x600 && c <= 0x6FF) || (c >= 0xFB50 && c <= 0xFDFF) || (c >= 0xFE70 && c <= 0xFEFF);
}

namespace {

bool IsLatin(char16_t c)
{
    // In the app's fonts U+00C0 to U+00E1 are marks, and the companions are parts of lam-alef.
    constexpr std::u16string_view companions = u"\u0142\u00F0\u017E\u0161\u00FE\u00FD\u0153";
    return (c >= u'a' && c <= u'z') || (c >= u'A' && c <= u'Z') ||
           (c >= 0xE2 && c <= 0x24F && c != 0xF7 && companions.find(c) == companions.npos) ||
           (c >= 0x370 && c <= 0x52F) || (c >= 0x1E00 && c <= 0x1FFF) ||
           (c > LatinLetterOffset + 0xA0 && c < LatinLetterOffset + 0x180);
}
bool IsDigit(char16_t c) { return (c >= u'0' && c <= u'9') || (c >= 0x660 && c <= 0x669); }
bool IsHighHalf(char16_t c) { return (c & 0xFC00) == 0xD800; }
bool IsLowHalf(char16_t c) { return (c & 0xFC00) == 0xDC00; }

/// Finds the parts of a line that keep their order: Latin words and numbers.
struct Runs {
    std::u16string_view _line;
    bool _keepsPhrases;

    bool IsPart(size_t i) const
    {
        return IsLatin(_line[i]) || IsDigit(_line[i]) || (!_keepsPhrases && _line[i] == u'?');
    }
    bool HasLatin(size_t from, size_t to) const { return std::ranges::any_of(_line.substr(from, to - from), IsLatin); }
    /// Returns the number of signs at `from` that don't end the run: 1 in 3.5, 12:30 and T-shirt, 2 in "Yes, please".
    /// Returns 0 if the run ends there. A range such as 5-3 is two runs, because it is read from the right.
    size_t Gap(size_t run, size_t from) const
    {
        const size_t end = _line.find_first_not_of(u" .,:;/@_-'&!+", from);
        if (end == from || end == _line.npos || !IsPart(end))
            return 0;
        const std::u16string_view gap = _line.substr(from, end - from);
        const bool afterLatin = HasLatin(run, from);
        if (!_keepsPhrases && !afterLatin && !IsLatin(_line[end]) && gap.find(u' ') != gap.npos)
            return 0;
        const bool joinsNumbers = gap.size() == 1 && gap.find_first_of(u" .,:/@_") == 0;
        return joinsNumbers || afterLatin ? gap.size() : 0;
    }
    /// Returns by how many characters brackets lengthen a run of Latin words, as in "Sara (Smith)". Returns 0 if no
    /// brackets follow, or if they contain Arabic.
    size_t Brackets(size_t run, size_t from) const
    {
        const size_t open = _line.find_first_not_of(u' ', from);
        if (open >= _line.size() - 1 || _line[open] != u'(' || !HasLatin(run, from))
            return 0;
        const size_t close = End(open + 1);
        return close > open + 1 && close < _line.size() && _line[close] == u')' ? close + 1 - from : 0;
    }
    size_t End(size_t from) const
    {
        if (IsHighHalf(_line[from]) && from + 1 < _line.size() && IsLowHalf(_line[from + 1]))
            return from + 2;
        size_t end = from;
        while (end < _line.size())
            if (IsPart(end))
                ++end;
            else if (const size_t gap = end > from ? std::max(Gap(from, end), Brackets(from, end)) : 0)
                end += gap;
            else
                break;
        return end > from && end < _line.size() && _line[end] == u'%' ? end + 1 : end;
    }
};

}

static bool IsArabicLetter(char16_t c) { return IsArabic(c) && !IsDigit(c); }

/// Returns the end of the Arabic part that begins at `from`. Numbers and brackets between and after the Arabic words
/// belong to this part. But if a bracket was opened before this part, the closing bracket doesn't belong to it either.
static size_t EndOfArabic(std::u16string_view line, size_t from, std::u16string_view brackets)
{
    size_t end = from;
    int open = 0;
    for (size_t i = from; i < line.size() && !IsLatin(line[i]); ++i) {
        const size_t kind = brackets.find(line[i]);
        const bool isBracket = kind != brackets.npos, closes = isBracket && kind % 2;
        open += closes ? -1 : isBracket;
        if (closes && open < 0 && line.substr(0, from).find(brackets[kind - 1]) != line.npos)
            break;
        if (IsArabic(line[i]) || IsDigit(line[i]) || closes)
            end = i + 1;
    }
    return end;
}

std::vector<DisplayOrder::Place> DisplayOrder::FromLeft(std::u16string_view line) const
{
    std::vector<Place> places;
    while (places.size() < line.size()) {
        const size_t from = places.size();
        if (!IsArabicLetter(line[from])) {
            places.push_back({from, true});
            continue;
        }
        const size_t end = EndOfArabic(line, from, _mirrored);
        for (const Place& place : DisplayOrder{_keepsPhrases, _mirrored}.PlacesOf(line.substr(from, end - from)))
            places.push_back({from + place._at, place._keepsOrder});
    }
    return places;
}

std::u16string DisplayOrder::Of(std::u16string_view line) const
{
    if (_isFromLeft) {
        std::u16string result(line);
        const std::vector<Place> places = FromLeft(line);
        for (size_t i = 0; i < line.size(); ++i) {
            const size_t pair = places[i]._keepsOrder ? _mirrored.npos : _mirrored.find(line[i]);
            result[places[i]._at] = pair == _mirrored.npos ? line[i] : _mirrored[pair ^ 1];
        }
        return result;
    }
    // The result is filled from its end.
    std::u16string result(line.size(), u' ');
    auto at = result.end();
    const Runs runs{line, _keepsPhrases};
    for (size_t i = 0; i < line.size();) {
        if (const size_t end = runs.End(i); end > i) {
            at -= ptrdiff_t(end - i);
            std::copy(line.begin() + ptrdiff_t(i), line.begin() + ptrdiff_t(end), at);
            i = end;
            continue;
        }
        const size_t pair = _mirrored.find(line[i]);
        *--at = pair == _mirrored.npos ? line[i] : _mirrored[pair ^ 1];
        ++i;
    }
    return result;
}

std::vector<DisplayOrder::Place> DisplayOrder::PlacesOf(std::u16string_view line) const
{
    if (_isFromLeft)
        return FromLeft(line);
    std::vector<Place> places;
    const Runs runs{line, _keepsPhrases};
    while (places.size() < line.size()) {
        const size_t from = places.size(), end = runs.End(from);
        if (end == from)
            places.push_back({line.size() - 1 - from, false});
        for (size_t i = from; i < end; ++i)
            places.push_back({line.size() - end + (i - from), true});
    }
    return places;
}

/// Looks for a word that begins with a small letter: mere names have capitals.
static bool HasEnglishSentence(std::u16string_view text)
{
    const auto beginsWord = [](char16_t before, char16_t c) { return before == ' ' && c >= 'a' && c <= 'z'; };
    return std::ranges::adjacent_find(text, beginsWord) != text.end();
}

bool DisplayOrder::ReadsFromLeft(std::u16string_view text) const
{
    const auto first = std::ranges::find_if(text, [](char16_t c) { return IsLatin(c) || IsArabicLetter(c); });
    if (first == text.end())
        return _keepsPhrases;
    return _isMessage ? IsLatin(*first) || HasEnglishSentence(text) : std::ranges::none_of(text, IsArabicLetter);
}
