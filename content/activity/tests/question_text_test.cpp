#include "content/activity/tests/playing_activity.h"
#include "engine/sound/speaker.h"

TEST_F(PlayingActivity, AChildHearsWhatToDoAndThenTheQuestionUntilItAsksItself)
{
    const auto speaks = [this](std::string_view text) { return Seen(text)->Get<Speaker>()->IsPlaying(); };
    Play(Content("MCQ_1"));
    RunUntilReady();
    RunUntil([&] { return speaks("Instruction"); });
    EXPECT_FALSE(speaks("QuestionText"));
    RunUntil([&] { return speaks("QuestionText"); });
    EXPECT_FALSE(speaks("Instruction"));
    TapSeen("Sound");
    RunUntil([&] { return !speaks("QuestionText"); });
}
