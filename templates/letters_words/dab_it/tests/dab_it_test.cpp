#include "content/activity/tests/playing_activity.h"
#include "content/inputs/playable_input.h"
#include "engine/text/text.h"
#include "templates/letters_words/dab_it/dabit_question_behavior.h"
#include "templates/letters_words/dab_it/placeholders.h"

using namespace dab_it;

namespace {

class DabIt : public PlayingActivity {
protected:
    AnswerSlot& Slot(size_t i) const { return *_canvases->Owner().GetAllBelow<AnswerSlot>().at(i); }
    bool Lies(const std::string& key) const { return Seen(key)->GetBelow<TextOption>() != nullptr; }
    void Drop(const std::string& key, size_t slot) const
    {
        Drag(*Seen(key), Slot(slot).Owner());
        Run(0.3f);
    }
    const PageAttempts& Attempts() const { return _activity->Progress().GetPageAttempts(0); }

    const ContentMetadata& _content = Content("DabIt_1");
    const DabitTemplate& _input = *PlayableInput<DabitTemplate>(_content);
};

}

TEST_F(DabIt, OnlyWrongWordsGoBack)
{
    Play(_content);
    RunUntilReady();
    Drop(_input._incorrect[0], 0);
    Drop(_input._correct[0], 0);
    EXPECT_TRUE(Lies(_input._correct[0])) << "that slot is taken";
    Drop(_input._correct[0], 1);
    EXPECT_EQ(Attempts().totalAttempts, 0);
    Drop(_input._correct[1], 2);
    Run(5);
    EXPECT_EQ(Slot(0).OptionKey, "");
    EXPECT_EQ(Slot(1).OptionKey, _input._correct[0]);
    EXPECT_TRUE(Lies(_input._incorrect[0]));
    EXPECT_FALSE(Lies(_input._correct[0]));
    Drop(_input._correct[2], 0);
    EXPECT_EQ(Attempts().totalAttempts, 2);
    EXPECT_EQ(Attempts().correctAttempts, 1);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(DabIt, AfterTheLastTryTheRowFillsItself)
{
    PlayAsQuestion(_content, LearningType::FORMATIVE_ASSESSMENT, 1);
    RunUntilReady();
    Drop(_input._incorrect[0], 0);
    Drop(_input._correct[0], 1);
    Drop(_input._incorrect[1], 2);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(Slot(2).OptionKey, _input._correct[1]);
    EXPECT_EQ(Slot(0).OptionKey, _input._correct[2]);
    EXPECT_EQ(_correct, 0);
}

TEST_F(DabIt, WordsOfOneLetterAreFoundAmongNine)
{
    const ContentMetadata& content = Content("DabitStartWith_1");
    Play(content);
    RunUntilReady();
    size_t slot = 0;
    for (const std::string& key : PlayableInput<DabitTemplate>(content)->_correct)
        Drop(key, slot++);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(DabIt, CardsShareTwoRows)
{
    for (const auto [cards, first] : {std::pair{4u, 4u}, {6, 3}, {7, 4}, {9, 5}, {10, 5}, {13, 7}})
        EXPECT_EQ(FirstRowShare(cards), first);
}

TEST_F(DabIt, PlaceholdersFillThemselves)
{
    Pack(
        "Sketch",
        R"({ "dab_it.DabitQuestions": { "questionObject": "Card", "firstRow": "A", "secondRow": "B", "totalOptions": 7 },
        "children": [ { "name": "A" }, { "name": "B" },
            { "name": "Slots", "dab_it.DabitAnswers": { "answerPrefab": "Card", "answerHintPrefab": "Card" } },
            { "name": "Card", "Text": {}, "Animator": {}, "dab_it.OptionBehavior": { "text": "." } } ] })");
    Object& sketch = Copy(*Packed("Sketch"), nullptr);
    EXPECT_EQ(sketch.Find("A")->ChildCount(), 4u);
    EXPECT_EQ(sketch.Find("B")->ChildCount(), 3u);
    EXPECT_EQ(sketch.Find("Slots")->ChildCount(), 6u);
    auto& word = *sketch.Find<OptionBehavior>("Card");
    Run(0.1f);
    word.AttemptStatus(false);
    word.Animate(0.5f);
    word.UpdateOptionWithDelay({_input._correct[0], true}, 1);
    EXPECT_FALSE(word.Get<Text>()->_takesTouches);
    Run(1.1f);
    EXPECT_TRUE(word.Get<Text>()->_takesTouches);
    EXPECT_EQ(word.Get<Text>()->Written(), word._option._optionText());
    bool isTapped = false;
    word._clickAction = [&isTapped](OptionBehavior&) { isTapped = true; };
    word.OnClick();
    EXPECT_TRUE(isTapped);
    sketch.Destroy();
}
