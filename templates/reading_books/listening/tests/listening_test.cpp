#include "content/activity/activity_option.h"
#include "content/activity/tests/playing_activity.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"

namespace {

class Listening : public PlayingActivity {
protected:
    IActivityTemplate* Question() const
    {
        return _canvases->Owner().Child(1).Get<TemplateCanvases>()->_contentCanvas->GetBelow<IActivityTemplate>();
    }
    void Drop(bool isRight) const
    {
        for (const Ref<IActivityOption>& option : Question()->ActivityOptions())
            if (option && option->IsCorrect == isRight)
                return Drag(dynamic_cast<Component&>(*option).Owner(), *Seen("Slot"));
    }
    void AwaitQuestion() const
    {
        RunUntil([this] { return Seen("Waiting") && CanvasGroup::TakesTouches(*Seen("Slot")); });
        Run(2.5f);
    }
    void Press(std::string_view name) const { Drag(*Seen(name), *Seen(name)); }
};

}

TEST_F(Listening, QuestionsOpenWhenTheStoryHasBeenHeard)
{
    Play(Content("ListeningTemplate_1"));
    AwaitQuestion();
    Press("Play");
    Run(3);
    Press("Play");
    Drop(true);
    EXPECT_EQ(Question()->Progress().TotalAttempts(), 0);
    EXPECT_FALSE(Seen("Player")->GetBelow<Slider>()->_usable);
    Press("Play");
    RunUntil([this] { return !Seen("ListenFirst"); });

    Run(0.5f);
    Press("Play");
    EXPECT_TRUE(Seen("ListenFirst")) << "while it is heard again";
    Press("Play");
    Drop(false);
    for (int page = 0; page < 3; ++page) {
        AwaitQuestion();
        EXPECT_EQ(_activity->Progress().ActivePage, page);
        EXPECT_FALSE(Seen("ListenFirst"));
        Drop(true);
    }
    Run(0.5f);
    EXPECT_EQ(_activity->Progress().PlayStatus, GameplayProgress::Complete) << "it counts before any praise";
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(Listening, CanBeLeftBeforeTheStoryIsHeard)
{
    Play(Content("ListeningTemplate_2"));
    AwaitQuestion();
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}

TEST_F(Listening, WithoutAHeaderIsAnsweredAtOnceAndEndsWithAQuestionThatQuits)
{
    PlayAsQuestion(Content("ListeningTemplate_3"), LearningType::FORMATIVE_ASSESSMENT);
    AwaitQuestion();
    Drop(true);
    AwaitQuestion();
    EXPECT_EQ(_activity->Progress().ActivePage, 1);
    Question()->Quit();
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
    _activity->Unload();
    Run(0.05f);
    EXPECT_FALSE(Seen("Shelf")) << "its questions go with it";
}
