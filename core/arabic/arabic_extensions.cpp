#include "arabic_extensions.h"
#include "display_order.h"
#include <algorithm>
#include <utility>

namespace ArabicExtensions {

static bool IsOneOf(char16_t c, std::u16string_view set) { return set.find(c) != set.npos; }
static char16_t At(int index, std::u16string_view text)
{
    return index >= 0 && index < int(text.size()) ? text[size_t(index)] : u'\0';
}

bool IsTashkeel(char16_t c)
{
    return (c >= 0x64B && c <= 0x652) || c == 0x670 || c == 0xFC5E || c == 0xFC5F || c == 0xFC62 ||
           (c >= 0xC0 && c <= 0xE1 && c != 0xC4);
}

const std::u16string ALL_TASHKEELS = [] {
    std::u16string all;
    for (char32_t c = 0; c < 0x10000; ++c)
        if (IsTashkeel(char16_t(c)))
            all += char16_t(c);
    return all;
}();

bool IsStandalone(int index, std::u16string_view text)
{
    for (int i = index + 1; i < int(text.size()); ++i)
        if (const char16_t c = At(i, text); !IsTashkeel(c))
            return c == u' ' || c == u'.' || c == 0x61F;
    return true;
}

bool IsConnectedWithLastLetter(int index, std::u16string_view text)
{
    return index == 0 || IsOneOf(At(index - 1, text), u" \u0627\u0623");
}

bool IsWide(char16_t letter, int index, std::u16string_view text)
{
    constexpr std::u16string_view WIDE_SINGLE_LETTERS =
        u"\u0626\u0628\u062A\u062B\u0633\u0634\u0635\u0636\u0641\u0643\u0649\u064A";
    return IsOneOf(letter, WIDE_SINGLE_LETTERS) && IsStandalone(index, text);
}

bool IsTallAbove(char16_t letter, int index, std::u16string_view text)
{
    return IsOneOf(letter, u"\u0623\u062B\uFE84") ||
           (IsOneOf(letter, u"\u0634\u0641\u0642") && !IsStandalone(index, text));
}

bool IsLowBelow(char16_t letter, int index, std::u16string_view text)
{
    return IsOneOf(letter, u"\u0625\u062C\u062D\u062E\u0639\u0645\u064A\uFE88") ||
           (letter == 0x63A && IsStandalone(index, text));
}

bool IsAlefWithLaamType(char16_t c) { return IsOneOf(c, u"\u0627\u0622\u0623"); }
bool IsFattah(char16_t c) { return IsOneOf(c, u"\u064E\u00C2\u00D5\u00CF"); }
bool IsSukoon(char16_t c) { return IsOneOf(c, u"\u0652\u00C0\u00D6\u00CE"); }
bool IsDamma(char16_t c) { return IsOneOf(c, u"\u064F\u00C1\u00D4\u00D1"); }
bool IsShadda(char16_t c) { return IsOneOf(c, u"\u0651\u00DA\u00D0"); }
bool IsQasra(char16_t c) { return IsOneOf(c, u"\u0650\u00C6"); }
bool IsTanweenDamma(char16_t c) { return IsOneOf(c, u"\u064C\u00DE\u00DF\u00D2"); }

/// In the app's fonts, the codes of these Latin letters stand for marks or for parts of a lam-alef.
static bool IsBorrowed(char16_t c) { return (c >= 0xC0 && c <= 0xE1) || IsOneOf(c, u"¤¦ðýþłœšž"); }

/// Whether the borrowed code at this place stands for a mark. It does beside an Arabic letter, and in a text of nothing
/// but marks.
static bool IsBorrowedSign(std::u16string_view text, size_t at)
{
    const char16_t before = At(int(at) - 1, text), after = At(int(at) + 1, text);
    return IsArabic(before) || IsTashkeel(before) || before == 0xC4 || IsArabic(after) ||
           (text[at] != 0xD7 && std::all_of(text.begin(), text.end(), IsBorrowed));
}

void TidyMarks(std::u16string& text)
{
    constexpr char16_t times = 0xD7, timesSign = 0x2A2F, shadda = 0x651;
    for (size_t i = 0; i < text.size(); ++i) {
        const char16_t before = i ? text[i - 1] : u' ';
        if (text[i] == shadda && ((before >= 0x64B && before <= 0x650) || before == 0x670))
            std::swap(text[i], text[i - 1]);
        if (IsBorrowed(text[i]) && !IsBorrowedSign(text, i))
            text[i] = text[i] == times ? timesSign : char16_t(LatinLetterOffset + text[i]);
    }
}

}
