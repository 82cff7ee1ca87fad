#include "content/activity/tests/playing_activity.h"
#include "content/activity/text_layout/text_in_layout.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/groups.h"

namespace {

class Emphasis : public PlayingActivity {
protected:
    RtlText& Letter(int inReadingOrder) const
    {
        const auto& letters = _canvases->Owner().GetBelow<TextInLayout>()->Letters();
        return *letters.at(letters.size() - 1 - size_t(inReadingOrder));
    }
    Object& Circle(int letter) const { return *Letter(letter).Find("Top/Circle"); }
    std::string Circles() const
    {
        std::string shown;
        for (size_t i = 0; i < _canvases->Owner().GetBelow<TextInLayout>()->Letters().size(); ++i)
            shown += Circle(int(i)).IsOn() ? 'o' : '-';
        return shown;
    }
    Object* Footer() const { return Seen("Board")->Parent()->Find("Footer"); }
    size_t CardsLeft() const { return Footer()->ChildCount(); }
    void DropOn(const Object& place) const { Drag(Footer()->Child(0), place); }
    void RunUntilPage(int page)
    {
        RunUntil([&] { return _activity->Progress().ActivePage == page; });
        Run(0.5f);
    }
    void Solve(const ContentMetadata& content, int page)
    {
        const int target = std::stoi(PlayableInput<EmphasisInput>(content)->_emphasispages[size_t(page - 1)]._index);
        while (CardsLeft() > 0 && !HasFailure())
            DropOn(Circle(target).IsOn() ? Circle(target) : Letter(target).Owner());
    }
};

}

TEST_F(Emphasis, BothMarksGoOntoTheDoubledLetter)
{
    const ContentMetadata& content = Content("Emphasis_1");
    PlayableInput<EmphasisInput>(content)->_emphasispages[0]._options = {"\u0651", "\u064E"}; // a card for each
    Play(content);
    RunUntilReady();
    EXPECT_EQ(Circles(), "-oo");
    DropOn(Circle(2));
    EXPECT_EQ(CardsLeft(), 2u);
    DropOn(Circle(1));
    Run(6);
    EXPECT_EQ(_activity->Progress().ActivePage, 1) << "a card is left";
    DropOn(Letter(1).Owner());
    EXPECT_TRUE(Letter(1).Written().ends_with("\u0651\u064E"));
    EXPECT_EQ(_activity->Progress().TotalAttempts(), 3);
    EXPECT_EQ(_activity->Progress().CorrectAttempts(), 1) << "a won page is one right answer";
    for (const int page : {2, 3}) {
        RunUntilPage(page);
        Solve(content, page);
    }
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(Emphasis, MarksOfALamDoNotGoOntoItsAlef)
{
    const ContentMetadata& content = Content("Emphasis_7");
    Play(content);
    RunUntilReady();
    Solve(content, 1);
    EXPECT_EQ(Utf16(Letter(1).Written()).substr(0, 3), u"\uFEFC\u0651\u064E");
}

TEST_F(Emphasis, SomeWordsHaveTheirCirclesPlacedByHand)
{
    const ContentMetadata& content = Content("Emphasis_6");
    PlayableInput<EmphasisInput>(content)->_emphasispages[0]._word = "LTRS0705"; // the pepper
    PlayAsQuestion(content, LearningType::SUMMATIVE_ASSESSMENT);
    RunUntilReady();
    EXPECT_EQ(Circles(), "-o-o");
    const float usual = Circle(0).Position()._y;
    EXPECT_NEAR(Circle(1).Position()._y, usual * 1.01f * 1.01f, 0.01f);
    EXPECT_NEAR(Circle(3).Position()._y, usual * 1.34f, 0.01f);
    EXPECT_EQ(Circle(3).Get<Row>()->_align, ChildAlign::UpperLeft);
    for (int page = 1; page <= 4; ++page) {
        RunUntilPage(page);
        Solve(content, page);
    }
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_correct, _total);
}
