#include "backend/services/metadata_service.h"
#include "content/activity/tests/playing_activity.h"
#include "content/activity/text_layout/text_in_layout.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include "core/arabic/rtl_text.h"

namespace {

class LetterShapes : public PlayingActivity {
protected:
    void Drop(const std::string& key, std::string_view place = "Board")
    {
        Drag(*Seen(key), *Seen(place));
        Run(0.3f);
    }
    RtlText& Missing(size_t page) const
    {
        const auto& letters = _canvases->Owner().GetBelow<TextInLayout>()->Letters();
        return *letters[letters.size() - 1 - size_t(Page(page)._index._val0)];
    }
    const LetterShapeItem& Page(size_t page) const { return PlayableInput<LetterShapesInput>(_content)->_inputs[page]; }
    const PageAttempts& Attempts(int page) const { return _activity->Progress().GetPageAttempts(page); }
    void RunUntilPage(int page)
    {
        RunUntil([&] { return _activity->Progress().ActivePage == page; });
        Run(1);
    }

    const ContentMetadata& _content = Content("ShapeEndLetter_1");
};

}

TEST_F(LetterShapes, TheRightShapeCompletesEachWord)
{
    Play(_content);
    RunUntilReady();
    Drop(Page(0)._correctOptionKey, "Back");
    EXPECT_EQ(Attempts(0).totalAttempts, 0) << "that is no place for it";
    for (size_t page = 0; page < 4; ++page) {
        RunUntilPage(int(page));
        EXPECT_EQ(Missing(page).Opacity(), 0);
        Drop(Page(page)._correctOptionKey);
        EXPECT_EQ(Missing(page).Opacity(), 1);
        EXPECT_EQ(Attempts(int(page)).correctAttempts, 1);
    }
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(LetterShapes, TheSecondMistakeEndsThePage)
{
    Play(_content);
    RunUntilReady();
    TapSeen(Page(0)._wrongOptionsKeys[0]); // it is only spoken
    Run(4);
    Drop(Page(0)._wrongOptionsKeys[0]);
    Run(4);
    EXPECT_EQ(_activity->Progress().ActivePage, 0);
    Drop(Page(0)._wrongOptionsKeys[1]);
    Drop(Page(0)._correctOptionKey);
    RunUntilPage(1);
    EXPECT_EQ(Attempts(0).totalAttempts, 2);
    EXPECT_EQ(Attempts(0).correctAttempts, 0);
}

TEST_F(LetterShapes, AnAssessmentWritesWhatWasDropped)
{
    PlayAsQuestion(_content, LearningType::BASELINE_ASSESSMENT);
    RunUntilReady();
    const std::string& wrong = Page(0)._wrongOptionsKeys[0];
    Drop(wrong);
    EXPECT_EQ(Missing(0).Written(), Metadata().GetAudible(wrong)._letters);
    EXPECT_FALSE(Seen(wrong));
    RunUntilPage(1);
    EXPECT_EQ(Attempts(0).totalAttempts, 1);
    EXPECT_TRUE(Seen(wrong)) << "its card is back for the next word";
}
