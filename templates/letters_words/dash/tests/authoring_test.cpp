#include "content/activity/tests/playing_activity.h"
#include "templates/letters_words/dash/dash_template.h"

using DashAuthor = PlayingActivity;

TEST_F(DashAuthor, SavesTheTypedWordWithItsSelection)
{
    Play(Content("Dash_1"));
    RunUntilReady();
    auto& word = *Seen("Board")->Get<dash::SplitableInputField>();
    word.SetCreateModeAccessible();
    word.Owner().GetBelow<InputField>()->Set("كتاب");
    word.OnSelectionButton();
    word.OnSelectionButton();
    word.MoveLeft();
    auto& activity = *word.Owner().GetAbove<dash::DashTemplate>();
    activity.OnSaveButton();
    const DashInputItem& saved = activity.SavedInput()._inputs.at(0);
    EXPECT_EQ(saved._questionText, "كتاب");
    EXPECT_EQ(saved._index, (IntPair{1, 3}));
    EXPECT_EQ(saved._wrong.size(), 3u);
}
