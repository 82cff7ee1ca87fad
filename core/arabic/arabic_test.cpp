#include "arabic_display.h"
#include "arabic_extensions.h"
#include "arabic_fixer.h"
#include "display_order.h"
#include "ft_rtl_fixer.h"
#include "tashkeel.h"
#include <algorithm>
#include <gtest/gtest.h>

namespace {

// Codes in place of letters: Arabic would scramble the lines of this file.
constexpr char16_t Alef = 0x627, AlefHamza = 0x623, Beh = 0x628, Teh = 0x62A, Thal = 0x630, Kaf = 0x643, Lam = 0x644,
                   Meem = 0x645, Heh = 0x647, Yeh = 0x64A, Hamza = 0x621, Tatweel = 0x640;
constexpr char16_t Fathatan = 0x64B, Fatha = 0x64E, Damma = 0x64F, Kasra = 0x650, Shadda = 0x651, SmallAlef = 0x670;
using Codes = std::u16string;

std::string Shown(const Codes& text)
{
    std::string codes;
    for (const char16_t c : text) {
        char code[8];
        snprintf(code, sizeof code, c < 0x80 ? "%c" : " %04X", c);
        codes += code;
    }
    return codes;
}

struct Case {
    const char* _what;
    Codes _text, _expected;
};
void Check(std::initializer_list<Case> cases, Codes (*shape)(const Codes&))
{
    for (const Case& row : cases)
        EXPECT_EQ(Shown(shape(row._text)), Shown(row._expected)) << row._what;
}

}

TEST(RtlFixer, JoinsLettersInReadingOrder)
{
    Check({{"three letters", {Beh, Yeh, Teh}, {0xFE91, 0xFEF4, 0xFE96}},
           {"a mark breaks no joint", {Beh, Fatha, Yeh, Teh}, {0xFE91, Fatha, 0xFEF4, 0xFE96}},
           {"lam-alef at the end of a word", {Kaf, Lam, Alef}, {0xFEDB, 0xFEFC, 0xF0}},
           {"lam-alef alone", {Lam, Alef}, {0xFEFB, 0x142}},
           {"a mark on lam", {Lam, Fatha, Alef}, {0xFEFB, Fatha, 0x142}},
           {"two marks on lam", {Lam, Shadda, Fatha, AlefHamza}, {0xFEF7, Shadda, Fatha, 0x161}},
           {"three marks on lam", {Lam, Shadda, Fatha, Damma, Alef}, {0xFEDF, Shadda, Fatha, Damma, 0xFE8E}},
           {"the name of God", {Alef, Lam, Lam, Heh}, {Alef, 0xFEDF, 0xFEE0, Shadda, SmallAlef, 0xFEEA}},
           {"the word for flame begins like it", {Alef, Lam, Lam, Heh, Beh}, {Alef, 0xFEDF, 0xFEE0, 0xFEEC, 0xFE90}},
           {"joined shapes stay as given", {0xFEE0}, {0xFEE0}},
           {"what isn't known joins nothing", {Beh, Hamza, Beh}, {Beh, Hamza, Beh}},
           {"letters and numbers run backwards together", u"abc 12", u"21 cba"},
           {"round brackets turn, square ones are left", u"([", u")["}},
          [](const Codes& text) { return FTRtlFixer::Fix(text, false); });
    Check({{"a phrase is one run", u"ab cd", u"dc ba"}, {"which ends with its line", u"ab\ncd", u"ba\ndc"}},
          [](const Codes& text) { return FTRtlFixer::Fix(text, true); });
}

TEST(ArabicFixer, ChoosesTheGlyphOfEachMark)
{
    Check({{"on a wide letter at the end", {Beh, Fatha}, {0xD5, Beh}},
           {"on a short letter", {Beh, Fatha, Teh}, {0xFE96, 0xCF, 0xFE91}},
           {"doubled, short letter", {Beh, Shadda, Fatha, Teh}, {0xFE96, 0xD7, 0xFE91}},
           {"doubled, other letter", {Yeh, Shadda, Fatha, Teh}, {0xFE96, 0xC3, 0xFEF3}},
           {"on lam before alef", {Lam, Fatha, Alef}, {0xD5, 0xFEFB}},
           {"lam-alef joined from before", {Beh, Lam, Alef}, {0xFEFC, 0xFE91}},
           {"lines keep their order", u"\u0628\n\u062A", u"\u0628\n\u062A"},
           {"tatweel", {Tatweel}, {0xC4}},
           {"tatweel of the font", {0xC4}, {0xC4}},
           {"Latin words keep their order", u"\u0628 ab 12", u"ab 12 \u0628"},
           {"a second vowel is left out, later marks stay",
            {Kaf, Fatha, Damma, Lam, Kasra},
            {Kasra, 0xFEDE, Fatha, 0xFEDB}},
           {"nothing but marks", {Fatha}, {Fatha}},
           {"a line that begins with a mark", {Damma, Kaf}, {Kaf, Damma}},
           {"small alef breaks no joint", {Thal, SmallAlef, Lam, Kaf}, {0xFEDA, 0xFEDF, SmallAlef, Thal}}},
          [](const Codes& text) { return ArabicFixer::Fix(text, {}); });
    EXPECT_EQ(Shown(ArabicFixer::Fix(u"\u0628 12", {.useHinduNumbers = true})), Shown(u"\u0661\u0662 \u0628"));
}

TEST(ArabicFixer, KeepsMarksOnTheirLettersBesideNumbersAndBrackets)
{
    Check({{"number", {Meem, Damma, u' ', u'1', u'2'}, {u'1', u'2', u' ', Damma, Meem}},
           {"decimal number, time, per cent", u"3.5 12:30 50%", u"3.5 12:30 50%"},
           {"brackets", {u'(', Meem, Damma, u')'}, {u'(', Damma, Meem, u')'}},
           {"number in brackets", u"\u0645 (3)", u"(3) \u0645"},
           {"quotes and square brackets", u"«\u0645» [\u0645]", u"[\u0645] «\u0645»"},
           {"colon", {Meem, Damma, u':'}, {u':', Damma, Meem}},
           {"times sign", u"3×4", u"4\u2A2F\u0033"}},
          [](const Codes& text) {
              Codes shown = ArabicFixer::Fix(text, {});
              for (char16_t& c : shown) // this test doesn't check which of the mark's glyphs was chosen
                  c = c == 0xD1 ? Damma : c;
              return shown;
          });
}

TEST(PlainShaper, UsesOrdinaryMarksButOnLamBeforeAlef)
{
    Check({{"word", {Beh, Fatha, Teh}, {0xFE96, Fatha, 0xFE91}},
           {"lam, then alef", {Lam, Fatha, Alef, Fathatan}, {Fathatan, 0xD5, 0xFEFB}},
           {"both marks on lam", {Lam, Shadda, Fatha, Alef}, {0xC3, 0xFEFB}},
           {"number and bracket", u"\u0628 (12)", u"(12) \u0628"}},
          [](const Codes& text) { return ArabicFixer::FixPlain(text); });
    EXPECT_EQ(ArabicDisplay::RtlFix("\u0628\u064E", Font{{"fonts/MyStory.ttf"}}), Utf8(Codes{0xD5, Beh}));
    EXPECT_EQ(ArabicDisplay::RtlFix("\u0628\u064E", Font{}), Utf8(Codes{Fatha, Beh}));
    EXPECT_TRUE(ArabicDisplay::IsRtl("12 \u0628") && ArabicDisplay::IsRtl("\uFE91") && !ArabicDisplay::IsRtl("12 b"));
}

TEST(Tashkeel, AreKnownInAllTheirPlaces)
{
    using namespace ArabicExtensions;
    const struct {
        bool (*is)(char16_t);
        Codes marks;
    } cases[] = {{&IsFattah, {0x64E, 0xC2, 0xD5, 0xCF}},
                 {&IsSukoon, {0x652, 0xC0, 0xD6, 0xCE}},
                 {&IsDamma, {0x64F, 0xC1, 0xD4, 0xD1}},
                 {&IsShadda, {0x651, 0xDA, 0xD0}},
                 {&IsQasra, {0x650, 0xC6}},
                 {&IsTanweenDamma, {0x64C, 0xDE, 0xDF, 0xD2}}};
    for (const auto& mark : cases)
        for (const auto& other : cases)
            for (const char16_t c : other.marks)
                EXPECT_EQ(mark.is(c), mark.is == other.is) << int(c);
}

TEST(Tashkeel, CountWithTheirLetter)
{
    const std::string word = Utf8(Codes{Kaf, Fatha, Teh, Fatha, Beh, Fatha});
    EXPECT_EQ(RemoveTashkeels(word), Utf8(Codes{Kaf, Teh, Beh}));
    EXPECT_EQ(RemoveTashkeels(""), "");
    EXPECT_TRUE(ContainsTashkeel(word) && !ContainsTashkeel(Utf8(Codes{Kaf, Tatweel})));
    EXPECT_EQ(RemoveAllOccurrenceOfTashkeel(Utf8(Codes{Kaf, Fatha, Teh, Kasra, Fatha}), Fatha),
              Utf8(Codes{Kaf, Teh, Kasra}));
    EXPECT_EQ(LengthWithoutTashkeels(word), 3);
    EXPECT_EQ(ReturnIndexesOfTashkeels(word), (std::vector{1, 3, 5}));
    EXPECT_FALSE(IsTashkeel(0xC4));
    EXPECT_TRUE(IsTashkeel(0xC3) && IsTashkeel(0xC5));
    EXPECT_EQ(ArabicExtensions::ALL_TASHKEELS.size(), 45u);

    EXPECT_EQ(RemoveTashkeelAtIndex(word, Fatha, 1), Utf8(Codes{Kaf, Fatha, Teh, Beh, Fatha}));
    EXPECT_EQ(RemoveTashkeelAtIndex(word, Kasra, 1), word);
    EXPECT_EQ(RemoveTashkeelAtIndex(word, Fatha, 3), word);
    EXPECT_EQ(RemoveTashkeelAtIndex(Utf8(Codes{Beh}), Fatha, 0), Utf8(Codes{Beh}));
    const Codes same{Meem, Fatha, Lam, Kasra, Lam, Fatha};
    EXPECT_EQ(RemoveTashkeelAtIndex(Utf8(same), Fatha, 2), Utf8(same.substr(0, 5))) << "not the lam before";

    EXPECT_EQ(SubStringWithTashkeels(word, 0, 2), Utf8(Codes{Kaf, Fatha, Teh}));
    EXPECT_EQ(SubStringWithTashkeels(word, 1, 2), Utf8(Codes{Fatha, Teh, Fatha, Beh}));
    EXPECT_EQ(SubStringWithTashkeels(word, 9, 2), "");
    EXPECT_EQ(SubStringWithTashkeels(word, 0, 0), word);
}

TEST(AnyText, KeepsItsLettersAndItsLength)
{
    const Codes pool = u"\u0627\u0623\u0644\u0644\u0645\u0647\u0628\u062F\u0621\u0640\u064E\u064E\u0651\u0650\u0670"
                       u"\u00D7\u00C4 ()[]«.,:%12a\n";
    uint32_t seed = 1;
    const auto next = [&seed](size_t below) { return (seed = seed * 1664525 + 1013904223) / 65536 % below; };
    const auto count = [](const Codes& text, auto&& what) { return std::count_if(text.begin(), text.end(), what); };
    const auto isDigit = [](char16_t c) { return c == u'1' || c == u'2' || c == u'a' || c == u'\n' || c == u'%'; };
    for (int round = 0; round < 20000; ++round) {
        Codes text;
        for (size_t i = next(12); i-- > 0;)
            text += pool[next(pool.size())];
        const Codes joined = FTRtlFixer::Join(text), line = ArabicFixer::Fix(text, {}),
                    plain = ArabicFixer::FixPlain(text);
        if (text.find(u"\u0627\u0644\u0644") == text.npos)
            ASSERT_EQ(joined.size(), text.size()) << Shown(text);
        for (const Codes& shaped : {joined, line, plain}) {
            ASSERT_EQ(count(shaped, isDigit), count(text, isDigit)) << Shown(text);
            ASSERT_EQ(shaped.find_first_of(Codes{0, 0xFFFF, 0x153}), shaped.npos) << Shown(text);
        }
    }
}

TEST(ArabicFixer, InsideALatinLineEachRunIsTurnedByItself)
{
    EXPECT_EQ(Shown(ArabicFixer::FixInsideLatin(u"say " + Codes{Beh, u' ', Meem} + u" and " + Codes{Kaf})),
              Shown(u"say " + Codes{Meem, u' ', Beh} + u" and " + Codes{Kaf}));
}
