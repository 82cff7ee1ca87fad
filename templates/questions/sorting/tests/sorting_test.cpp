#include "content/activity/tests/playing_activity.h"
#include "content/dragging/drag_handler.h"
#include "engine/scene/app.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include "templates/questions/sorting/sorting_option_behavior.h"

using Word = sorting::SortingOptionBehavior;

namespace {

class Sorting : public PlayingActivity {
protected:
    std::vector<Word*> Words() const // as they are seen, from the top
    {
        auto words = _canvases->Owner().GetAllBelow<Word>();
        std::ranges::sort(words, {}, [](const Word* word) { return -word->Owner().WorldPosition()._y; });
        return words;
    }
    bool CanSubmit() const { return Seen("Submit")->Get<Button>()->IsUsable(); }
    void Move(const Word& word, size_t place)
    {
        const Point from = Hand::Middle(word.Owner()), to = Hand::Middle(Words()[place]->Owner());
        Hand::Drag(from, {to._x + 100, to._y}, 0.9f);
        Run(0.6f);
    }
    void Answer(bool isRight)
    {
        RunUntil([this] { return CanvasGroup::TakesTouches(*Seen("Around")); });
        Run(1.3f); // the page fades in
        EXPECT_FALSE(CanSubmit());
        for (size_t place = 0; place < Words().size(); ++place) {
            const auto words = Words();
            Move(**std::ranges::find(words, int(place), &Word::CorrectIndex), place);
        }
        if (!isRight)
            Move(*Words()[0], 1);
        Touch(*Seen("Submit"));
        Touch(*Seen("Submit")); // too late
    }
};

}

TEST_F(Sorting, TheHostHearsOfEveryCheck)
{
    using enum LearningType;
    const struct {
        LearningType _type;
        std::vector<bool> _answers;
        bool _endsInOrder;
    } cases[] = {{FORMATIVE_ASSESSMENT, {false, true}, true},
                 {FORMATIVE_ASSESSMENT, {false, false}, true},
                 {SUMMATIVE_ASSESSMENT, {false}, false},
                 {BASELINE_ASSESSMENT, {true}, true}};
    for (const auto& each : cases) {
        _reports = 0;
        PlayAsQuestion(Content("Sorting_Question"), each._type);
        RunUntilReady();
        for (const bool isRight : each._answers)
            Answer(isRight);
        RunUntil([this] { return _reports > 0; });
        EXPECT_EQ(_correct, int(each._answers.back()));
        EXPECT_EQ(_total, int(each._answers.size()));
        EXPECT_EQ(std::ranges::is_sorted(Words(), {}, &Word::CorrectIndex), each._endsInOrder);
    }
}

TEST_F(Sorting, NoSentenceComesInOrder)
{
    for (int play = 0; play < 20; ++play) {
        Play(Content("Sorting_Question"));
        RunUntilReady();
        EXPECT_FALSE(std::ranges::is_sorted(Words(), {}, &Word::CorrectIndex));
    }
}

TEST_F(Sorting, LongSentencesArePlayedToTheirEnd)
{
    Play(Content("Sorting_3"));
    RunUntilReady();
    for (const bool isRight : {false, false, true, true})
        Answer(isRight);
    EXPECT_EQ(_activity->Progress().CorrectAttempts(), 1);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(Sorting, AFlickedWordLandsWhereItIsLetGo)
{
    Play(Content("Sorting_3"));
    RunUntilReady();
    const Word* first = Words().front();
    Drag(first->Owner(), Words().back()->Owner());
    Run(0.8f);
    EXPECT_EQ(Words().back(), first);
    EXPECT_TRUE(std::ranges::is_sorted(Words(), {}, &Word::IndexInLayout));
    for (const Word* word : Words())
        EXPECT_TRUE(Hand::CanReach(word->Handle().Owner()));
}

TEST_F(Sorting, WordsCanBeTakenAgainAfterAPauseInTheMiddleOfADrag)
{
    Play(Content("Sorting_1"));
    RunUntilReady();
    Hand::Press(Hand::Middle(Words()[0]->Owner()));
    Hand::MoveTo(Hand::Middle(Words()[1]->Owner()), 0.5f);
    App::SetPaused(true);
    App::SetPaused(false);
    Hand::Release();
    Run(0.5f);
    for (const Word* word : Words())
        EXPECT_TRUE(Hand::CanReach(word->Handle().Owner()));
}
