#include "content/activity/text_layout/text_in_layout.h"
#include "core/arabic/rtl_text.h"
#include "engine/scene/data.h"
#include "engine/ui/groups.h"
#include <gtest/gtest.h>

namespace {

// Five letters, two of them with marks: meem with damma, dal, reh with shadda and fatha, seen, teh.
constexpr const char* Word = "\u0645\u064F\u062F\u0631\u0651\u064E\u0633\u062A";

struct WordInLetters : testing::Test {
    WordInLetters() : _word(*Copy(*Packed("Prefabs/TemplatesCommon/WordInLetters"), nullptr).Get<TextInLayout>()) {}
    ~WordInLetters() override { _word.Owner().DestroyNow(); }

    std::string Hidden() const
    {
        std::string hidden;
        for (const auto& letter : _word.Letters())
            hidden += letter->Opacity() == 0 ? 'x' : '-';
        return hidden;
    }
    Object& Line(size_t letter) const { return _word.Letters()[letter]->Owner().Child(0); }

    TextInLayout& _word;
};

}

TEST_F(WordInLetters, EachLetterStandsWithItsMarks)
{
    _word.ShowTxtInLayout(Word);
    ASSERT_EQ(_word.Letters().size(), 5u);
    EXPECT_EQ(_word.Letters()[2]->Written(), "\u0631\u0651\u064E");
    _word.ShowTxtInLayout("\u0644\u0627\u0628"); // lam and alef count as one letter
    EXPECT_EQ(_word.Letters().size(), 2u);
    EXPECT_EQ(_word.Owner().GetAllBelow<RtlText>().size(), 2u) << "nothing is left of the word before";
    _word.ShowTxtInLayout("");
    EXPECT_TRUE(_word.Letters().empty());
}

TEST_F(WordInLetters, RangesInReadingOrderAreHidden)
{
    const struct {
        IntPair _letters;
        const char* _hidden; // from the left
    } cases[] = {{{0, 0}, "----x"}, {{4, 4}, "x----"}, {{1, 2}, "--xx-"}, {{3, 9}, "xx---"}, {{2, 1}, "-----"}};
    for (const auto& [letters, hidden] : cases) {
        _word.ShowTxtInLayout(Word, letters);
        EXPECT_EQ(Hidden(), hidden) << letters._val0;
    }
}

TEST_F(WordInLetters, LinesReachOutOfTheWord)
{
    _word.ShowTxtInLayout(Word, {0, 0});
    EXPECT_GE(Line(4).Size()._x, 120);
    EXPECT_GE(Line(4).Anchored()._x, 20);
    _word.ShowTxtInLayout(Word, {4, 4});
    EXPECT_LE(Line(0).Anchored()._x, -20);
    _word.ShowTxtInLayout(Word, {1, 1});
    EXPECT_FLOAT_EQ(Line(3).Size()._x, _word.Letters()[3]->Owner().Size()._x);
    EXPECT_FLOAT_EQ(Line(3).Anchored()._x, 0);
}

TEST_F(WordInLetters, AnswersTakeThePlaceOfWhatWasHidden)
{
    _word.ShowTxtInLayout(Word, {1, 2});
    _word.ForceSetText("\u0628");
    EXPECT_EQ(Hidden(), "---x-");
    EXPECT_FALSE(Line(2).IsOn());
    EXPECT_EQ(_word.Letters()[3]->Written(), "");

    _word.ShowTxtInLayout(Word, {1, 2});
    _word.ShowHiddenTxtWithColorTweek({0, 1, 0, 1});
    EXPECT_EQ(Hidden(), "-----");
    EXPECT_FLOAT_EQ(_word.Letters()[3]->Tint()._r, 0);
    EXPECT_FALSE(Line(3).IsOn());
}
