#include "content/activity/tests/playing_activity.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/devices/hand.h"
#include "templates/reading_books/book_words/words_layout_handler.h"

namespace {

class BookWords : public PlayingActivity {
protected:
    void Open(std::string_view id, std::string_view sign)
    {
        Play(Content(id));
        RunUntil([&] { return Seen(sign); });
        Run(6);
    }
    void Press(std::string_view name) const
    {
        Touch(*Seen(name));
        Run(0.7f);
    }
    size_t Cards() const { return All<book_words::PBookWord>().Count(); }
    std::string Reads(std::string_view name) const { return std::string(Seen(name)->Get<RtlText>()->Written()); }
};

}

TEST_F(BookWords, EachListBeginsAPageOfSixAtMost)
{
    Open("PBookWords_1", "Tab 0");
    for (const auto& [tab, cards] : {std::pair{"Tab 3", 1u}, {"Tab 1", 3u}, {"Tab 2", 6u}, {"Tab 0", 3u}}) {
        Press(tab);
        EXPECT_EQ(Cards(), cards) << tab;
    }
    EXPECT_EQ(Reads("Letters"), "فَ");
    Press("Card");
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}

TEST_F(BookWords, TwoCardsBelowThreeStandInTheMiddle)
{
    Open("PBookWords_2", "Tab 0");
    Press("Tab 2");
    const Object& page = Seen("Card")->GetAbove<book_words::WordsLayoutHandler>()->Owner();
    const auto x = [&page](size_t word) { return Hand::Middle(page.Child(word).Child(0))._x; };
    EXPECT_NEAR(x(3) + x(4), 2 * x(1), 1);
}

TEST_F(BookWords, QuestionsStopAtBothEnds)
{
    Open("PBookQuestions_1", "Numbers");
    const std::string first = Reads("Asked");
    Press("Previous");
    EXPECT_EQ(Reads("Numbers"), "1 من 4");
    for (int taps = 0; taps < 5; ++taps)
        Press("Next");
    Press("Previous");
    EXPECT_EQ(Reads("Numbers"), "3 من 4");
    EXPECT_NE(Reads("Asked"), first);
}
