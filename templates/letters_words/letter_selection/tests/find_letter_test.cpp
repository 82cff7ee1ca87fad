#include "content/activity/tests/playing_activity.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include "engine/text/text.h"
#include "templates/letters_words/letter_selection/find_letter_select_behaviour.h"

namespace {

class FindLetter : public PlayingActivity {
protected:
    Object& Tile(int fromTheLeft) const
    {
        return _canvases->Owner()
            .GetAllBelow<letter_selection::FindLetterSelectBehaviour>()
            .at(size_t(fromTheLeft))
            ->Owner();
    }
    void TapTile(int fromTheLeft)
    {
        Touch(Tile(fromTheLeft));
        Run(0.1f);
    }
    bool IsFound(int fromTheLeft) const { return Tile(fromTheLeft).Find("Sparkle")->IsOn(); }
    const PageAttempts& Attempts(int page) const { return _activity->Progress().GetPageAttempts(page); }
    void RunUntilPage(int page)
    {
        RunUntil([&] { return _activity->Progress().ActivePage == page; });
        Run(1.5f);
    }

    /// The child looks for one letter in four words. The third word contains this letter twice.
    const ContentMetadata& _content = Content("LetterSelection_1");
    const FindLetterInputs& _input = *PlayableInput<FindLetterInputs>(_content);
};

}

TEST_F(FindLetter, EveryOccurrenceMustBeFound)
{
    Play(_content);
    RunUntilReady();
    for (int page = 0; page < 4; ++page) {
        RunUntilPage(page);
        for (const int tile : _input[size_t(page)]._correctIndexes) {
            EXPECT_EQ(Attempts(page).correctAttempts, 0);
            TapTile(tile);
            Run(1);
            TapTile(tile); // it is found already
        }
        EXPECT_EQ(Attempts(page).correctAttempts, 1);
        EXPECT_EQ(Attempts(page).totalAttempts, page == 2 ? 2 : 1);
    }
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(FindLetter, TwoWrongTapsShowTheLetter)
{
    Play(_content);
    RunUntilReady();
    const float ink = Tile(0).Get<Text>()->Tint()._r;
    TapTile(0);
    TapTile(2);
    EXPECT_EQ(Attempts(0).totalAttempts, 1) << "nothing is taken while the owl speaks";
    EXPECT_NE(Tile(0).Get<Text>()->Tint()._r, ink);
    Run(5);
    EXPECT_EQ(Tile(0).Get<Text>()->Tint()._r, ink);
    TapTile(1);
    Run(2.6f);
    EXPECT_TRUE(IsFound(2));
    RunUntilPage(1);
    EXPECT_EQ(Attempts(0).correctAttempts, 0);
}

TEST_F(FindLetter, AnAssessmentDoesNotShowTheLetter)
{
    PlayAsQuestion(_content, LearningType::SUMMATIVE_ASSESSMENT);
    RunUntilReady();
    EXPECT_FALSE(Seen("Glass"));
    for (int page = 0; page < 4; ++page) {
        RunUntilPage(page);
        for (const int tile : _input[size_t(page)]._correctIndexes)
            TapTile(tile);
    }
    RunUntil([this] { return _reports > 0; });
    EXPECT_GT(_correct, 0);
}
