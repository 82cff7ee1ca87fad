#include "content/activity/activity_option.h"
#include "content/activity/options/text_option.h"
#include "content/activity/tests/playing_activity.h"
#include "content/inputs/playable_input.h"
#include "content/inputs/questions_inputs.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "templates/questions/multiple_choice/sentence_lines.h"
#include <set>

namespace {

class MultipleChoice : public PlayingActivity {
protected:
    Object& Option(bool isRight) const
    {
        for (const Ref<IActivityOption>& option : _activity->ActivityOptions())
            if (option && option->IsCorrect == isRight)
                return dynamic_cast<Component&>(*option).Owner();
        throw std::runtime_error("there is no such option");
    }
    bool IsWaiting() const { return Seen("Waiting") && CanvasGroup::TakesTouches(*Seen("Slot")); }
    void Answer(bool isRight)
    {
        RunUntil([this] { return IsWaiting(); });
        Run(1.3f); // the page fades in
        Drag(Option(isRight), *Seen("Slot"));
    }
    void RunUntilReported()
    {
        RunUntil([this] { return _reports > 0; });
    }
};

}

TEST_F(MultipleChoice, EveryTypeIsPlayedToItsEnd)
{
    const ContentMetadata& content = Content("MCQ_Types");
    Play(content);
    RunUntilReady();
    std::set<McqType> types;
    for (const MCQInputItem& page : PlayableInput<MCQInput>(content)->_inputs) {
        SCOPED_TRACE(EnumName(page._mcqType));
        RunUntil([this] { return IsWaiting(); });
        types.insert(page._mcqType);
        EXPECT_EQ(_activity->ActivityOptions().size(), page._wrongOptions.size() + 1);
        EXPECT_EQ(Option(true).Get<IActivityOption>()->OptionKey, page._correctOption);
        std::set<float> sizes;
        for (const TextOption* word : Seen("Place")->Parent()->GetAllBelow<TextOption>())
            sizes.insert(word->_txt->FittedSize());
        EXPECT_LE(sizes.size(), 1u);
        Answer(true);
        EXPECT_EQ(_activity->Progress().TotalAttempts(), 1);
    }
    RunUntilReported();
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
    EXPECT_EQ(types.size(), 10u);
}

TEST_F(MultipleChoice, NoCardIsRightAndWrongOrBlank)
{
    const ContentMetadata& content = Content("MCQ_1");
    MCQInputItem& page = PlayableInput<MCQInput>(content)->_inputs[0];
    const MCQInputItem usual = page;
    page._wrongOptions.insert(page._wrongOptions.end(), {page._correctOption, "LTRS99999"});
    Play(content);
    RunUntilReady();
    EXPECT_EQ(_activity->ActivityOptions().size(), usual._wrongOptions.size() + 1);
    page._correctOption = "LTRS99999";
    EXPECT_FALSE(PlayableInput<MCQInput>(content)) << "nobody could find it";
    page = usual;
    _errorsExpected = ErrorCount();
}

TEST_F(MultipleChoice, TheHostHearsOfEveryTry)
{
    using enum LearningType;
    const struct {
        LearningType _type;
        int _allowed;
        std::vector<bool> _drops;
        int _correct;
        bool _isSlotFilled;
    } cases[] = {
        {FORMATIVE_ASSESSMENT, 2, {false, true}, 1, true}, {FORMATIVE_ASSESSMENT, 2, {false, false}, 0, false},
        {FORMATIVE_ASSESSMENT, 1, {false}, 0, false},      {BASELINE_ASSESSMENT, 3, {false}, 0, true},
        {SUMMATIVE_ASSESSMENT, 3, {true}, 1, true},
    };
    for (const auto& each : cases) {
        _reports = 0;
        PlayAsQuestion(Content("MCQ_4"), each._type, each._allowed);
        RunUntilReady();
        Drag(Option(true), *Seen("Books")); // beside the slot: no try
        for (const bool isRight : each._drops)
            Answer(isRight);
        Drag(Option(!each._drops.back()), *Seen("Slot")); // too late
        RunUntilReported();
        EXPECT_EQ(_correct, each._correct);
        EXPECT_EQ(_total, int(each._drops.size()));
        EXPECT_EQ(!Seen("Waiting"), each._isSlotFilled);
        if (!each._isSlotFilled) {
            EXPECT_TRUE(Option(true).Get<IActivityOption>()->StateAnimationParams().showOutLine) << "it was shown";
        }
        _canvases->Destroy();
    }
}

TEST_F(MultipleChoice, ALongSentenceIsSpokenByTapsAndCompletedOnOneLine)
{
    PlayAsQuestion(Content("MCQ_LongSentence"), LearningType::EMBEDDED_ACTIVITY);
    RunUntilReady();
    const Object& lines = *Seen("Sound")->Parent()->Parent();
    EXPECT_EQ(lines.ChildCount(), 2u);

    Option(false).Get<Button>()->Click();
    Drag(Option(true), *Seen("Slot"));
    EXPECT_EQ(_activity->Progress().TotalAttempts(), 0) << "nothing is taken while a word is spoken";

    const std::string word(Option(true).Get<TextOption>()->_txt->Written());
    Answer(true);
    RunUntilReported();
    const auto texts = lines.GetAllBelow<Text>();
    ASSERT_EQ(texts.size(), 1u);
    EXPECT_TRUE(texts[0]->Written().find(word) != std::string::npos);
    EXPECT_LE(lines.Size()._x * lines.Scale()._x, lines.Parent()->Size()._x + 1);
}

TEST(SentenceLines, BreakBeforeTheWordThatDoesNotFit)
{
    using Lines = std::vector<std::string>;
    using multiple_choice::GetSplitString;
    std::string word;
    for (int i = 0; i < 45; ++i)
        word += "\u0628";
    EXPECT_EQ(GetSplitString(" " + word + "  {0}"), Lines{word + " {0} "});
    EXPECT_EQ(GetSplitString(word + " {0}. a"), (Lines{word + " ", "{0}. a "}));
    EXPECT_EQ(GetSplitString(word + word), Lines{word + word + " "});
    EXPECT_EQ(GetSplitString("  "), Lines{});
}
