#include "content/activity/tests/playing_activity.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "templates/letters_words/dash/dash_template.h"
#include "templates/letters_words/dash/input_text_copier.h"

using DashAuthor = PlayingActivity;

TEST_F(DashAuthor, SavesTheTypedWordWithItsSelection)
{
    Play(Content("Dash_1"));
    RunUntilReady();
    auto& word = *Seen("Board")->Get<dash::SplitableInputField>();
    word.SetCreateModeAccessible();
    word.Owner().GetBelow<InputField>()->Set("كتاب");
    for (int i = 0; i < 3; ++i)
        word.OnSelectionButton();
    word.OnDeselectionButton();
    for (int i = 0; i < 3; ++i)
        word.MoveLeft(); // as far as it goes
    word.MoveRight();
    auto& activity = *word.Owner().GetAbove<dash::DashTemplate>();
    activity.OnSaveButton();
    const DashInputItem& saved = activity.SavedInput()._inputs.at(0);
    EXPECT_EQ(saved._questionText, "كتاب");
    EXPECT_EQ(saved._index, (IntPair{1, 3}));
    EXPECT_EQ(saved._wrong.size(), 3u);
}

TEST_F(DashAuthor, SeesWhatIsTypedAndCanMakeAPartWobble)
{
    Play(Content("Dash_1"));
    RunUntilReady();
    auto& part = *Seen("Part1")->Get<dash::SplitableInputField>();
    part.SetCreateModeAccessible();
    auto& field = *part.Owner().GetBelow<InputField>();
    auto& copier = *Copy(*Packed("Prefabs/Templates/dash/TypedText"), Seen("Board")).Get<dash::InputTextCopier>();
    std::string told;
    copier._copyFrom = &field;
    copier._textUpdateListener = [&told](std::string_view text) { told = text; };
    part.Animate(0.5f);
    Run(0.2f);
    EXPECT_EQ(part.Get<Animator>()->State(), Name("Wobbling"));

    field.Set("كتاب");
    EXPECT_EQ(told, "كتاب");
    field.SetSilently("قلم");
    TapSeen("SetAgain");
    EXPECT_EQ(copier.Get<Text>()->Written(), "قلم");
    Run(0.6f);
    EXPECT_EQ(part.Get<Animator>()->State(), Name("Still"));
}
