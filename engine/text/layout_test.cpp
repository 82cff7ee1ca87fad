#include "layout.h"
#include "numbers.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {
// Letters and marks in display order: a mark stands before its letter.
constexpr char16_t Fatha = 0x64E, Shadda = 0x651, Beh = 0x628;
const std::u16string Vocalised{Fatha, Beh, u' ', Shadda, Fatha, Beh, u'\n', Beh};
}

TEST(Layout, GivesEveryCharacterButBlanksAQuad)
{
    const TextLayout layout = LayOut(Vocalised, {}, {-200, -100, 400, 200});
    ASSERT_EQ(layout._rows.size(), 2u);
    EXPECT_EQ(layout._rows[1]._start, 7u);
    EXPECT_EQ(layout._rows[1]._firstQuad, 5u);
    ASSERT_EQ(layout._quads.size(), 6u);
    EXPECT_EQ(layout._quads[2]._at, 3u);
}

TEST(Layout, MeasuresTheSumOfAdvances)
{
    Typeface& face = *Typeface::Of(LessonFont);
    TextStyle style;
    style._size = 100;
    const std::u16string word{Fatha, Beh, Shadda, Fatha, 0xFE91};
    const float expected = 100 * (face.Look(Beh)._advance + face.Look(0xFE91)._advance);
    EXPECT_NEAR(MeasureText(Utf8(word), style)._x, expected, 0.01f);
    EXPECT_EQ(face.Look(Fatha)._advance, 0);
}

TEST(Layout, BestFitFillsTheBoxAndNothingLiesOutside)
{
    TextStyle style;
    style._bestFit = true;
    style._smallest = 10;
    style._largest = 90;
    const Rectangle box{0, 0, 600, 160};
    const std::string word = "Hello", sentence = "Hello hello hello hello hello hello hello hello hello hello hello";
    const TextLayout large = LayOut(Utf16(word), style, box), small = LayOut(Utf16(sentence), style, box);
    EXPECT_EQ(large._size, 90);
    EXPECT_LT(small._size, 60);
    EXPECT_GT(small._rows.size(), 1u);
    for (const TextQuad& quad : small._quads) {
        EXPECT_GE(quad._box._x, 0);
        EXPECT_LE(quad._box._x + quad._box._width, 600);
        EXPECT_GE(quad._box._y, 0);
        EXPECT_LE(quad._box._y + quad._box._height, 160);
    }
}

TEST(Layout, ALongNameTakesASecondLineAndThenEndsWithDots)
{
    TextStyle style;
    style._bestFit = true, style._wrap = false;
    style._smallest = 50, style._largest = 60;
    style._mostLines = 2;
    const Rectangle box{0, 0, 400, 200};
    const std::u16string pair = u"Anna Lena", family = u"Anna Lena Maria Theresa", clan = family + u' ' + family;
    const struct {
        std::u16string _text, _shown;
        size_t _rows;
    } cases[] = {
        {pair, pair, 1}, {family, family, 2}, {clan, u"", 2}, {u"Annalenamariatheresaannalenamariatheresa", u"", 1}};
    for (const auto& name : cases) {
        const TextLayout layout = LayOut(name._text, style, box);
        const std::u16string shown = layout.Shown(name._text);
        EXPECT_EQ(layout._rows.size(), name._rows) << Utf8(shown);
        if (name._shown.empty())
            EXPECT_TRUE(shown.size() > 8 && shown.size() < name._text.size() && shown.ends_with(u'…')) << Utf8(shown);
        else
            EXPECT_EQ(Utf8(shown), Utf8(name._shown));
        for (const TextQuad& quad : layout._quads)
            EXPECT_TRUE(quad._box._x >= -1 && quad._box._x + quad._box._width <= 401) << Utf8(shown);
    }
}

TEST(Layout, LettersThatAFontLacksComeFromAnother)
{
    for (const char* font : {"fonts/lesson.ttf", "fonts/title.ttf", "fonts/story.ttf"})
        for (const char16_t letter : u"МарияΑλέξηςŌțệ\u06CC\u0679\u06D5")
            EXPECT_TRUE(!letter || Typeface::Of(Font{{font}})->Look(letter)._ink._width > 0) << font << int(letter);
}

TEST(Numbers, AreWrittenAlikeEverywhere)
{
    EXPECT_EQ(Whole(7.4, 2) + ' ' + Whole(-3, 2) + ' ' + Whole(120, 2), "07 -03 120");
    EXPECT_EQ(Decimal(2.46) + ' ' + Decimal(0) + ' ' + Decimal(-0.04) + ' ' + Decimal(0.05, 2), "2.5 0.0 0.0 0.05");
    EXPECT_EQ(Thousands(999) + ' ' + Thousands(-1000) + ' ' + Thousands(1234567), "999 -1,000 1,234,567");
    EXPECT_EQ(MinutesAndSeconds(75.9) + ' ' + MinutesAndSeconds(600) + ' ' + MinutesAndSeconds(-1),
              "01:15 10:00 00:00");
}
