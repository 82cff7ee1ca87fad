#include "templates/letters_words/composing/written_word.h"
#include "core/arabic/tashkeel.h"
#include "engine/core.h"
#include "engine/text/utf16.h"

namespace composing {

static bool IsOneOf(std::string_view letter, std::u16string_view these)
{
    return !letter.empty() && these.find(Utf16(letter).front()) != these.npos;
}

std::vector<std::string> LettersOf(std::string_view word)
{
    std::vector<std::string> letters;
    for (const char16_t sign : Utf16(word)) {
        if (letters.empty() || !IsTashkeel(sign))
            letters.emplace_back();
        letters.back() += Utf8(std::u16string(1, sign));
    }
    return letters;
}

/// In a part with several letters, such as lam-alef, the last letter decides.
bool JoinsNext(std::string_view letter)
{
    return letter.empty() || !IsOneOf(LettersOf(letter).back(), u"اأإآدذرزوؤةىء ");
}
bool JoinsPrevious(std::string_view letter) { return !IsOneOf(letter, u"ء "); }

std::string Joined(std::string_view letter, bool toPrevious, bool toNext)
{
    const std::string stroke = "ـ";
    return (toPrevious && JoinsPrevious(letter) ? stroke : "") + std::string(letter) +
           (toNext && JoinsNext(letter) ? stroke : "");
}

std::vector<std::string> Joined(const std::vector<std::string>& parts)
{
    std::vector<std::string> joined;
    for (size_t i = 0; i < parts.size(); ++i)
        joined.push_back(
            Joined(parts[i], i > 0 && JoinsNext(parts[i - 1]), i + 1 < parts.size() && JoinsPrevious(parts[i + 1])));
    return joined;
}

std::vector<std::string> JoinedLettersOf(std::string_view word) { return Joined(LettersOf(word)); }

IntPair GlyphsOf(std::string_view word, IntPair range)
{
    const std::vector<std::string> letters = LettersOf(word);
    IntPair glyphs;
    int count = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
        count += !(i > 0 && IsOneOf(letters[i - 1], u"ل") && IsOneOf(letters[i], u"اأإآ"));
        if (int(i) <= range._val0)
            glyphs._val0 = count - 1;
        if (int(i) <= range._val1)
            glyphs._val1 = count - 1;
    }
    return glyphs.InvertedPairForArabic(count);
}

}
