#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "content/activity/question_text.h"
#include "content/activity/tests/playing_activity.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include "engine/scene/screen.h"
#include "engine/ui/devices/hand.h"
#include "templates/letters_words/diacritics/taskheel_drop_container.h"
#include <algorithm>

using namespace diacritics;

namespace {

class Diacritics : public PlayingActivity {
protected:
    /// Returns the circle above or below a letter. `letter` counts only the letters that miss a mark, in reading order.
    const Object& Circle(int letter, bool below) const
    {
        std::vector<const Object*> circles;
        for (const auto* circle : _canvases->Owner().GetAllBelow<TaskheelDropContainer>())
            if (circle->Owner().IsShown() && (circle->Owner().NameText() == "Bottom") == below)
                circles.push_back(&circle->Owner());
        std::ranges::sort(circles, std::greater(), [](const Object* o) { return o->WorldPosition()._x; });
        return *circles.at(size_t(letter));
    }
    void Drop(std::string_view mark, int letter, bool below) const { Drag(*Seen(mark), Circle(letter, below)); }
    void FillRightly(size_t page, int count = 9) const
    {
        const TaskheelPage& marks = _input._taskheelPages[page];
        int letter = 0;
        for (size_t i = 0; i < marks._placeHolderForTaskheel.size() && letter < count; ++i)
            if (marks._placeHolderForTaskheel[i] != "0")
                Drop(marks._placeHolderForTaskheel[i], letter++, marks._positionForTaskheel[i] != 0);
    }
    const PageAttempts& Attempts() const { return _activity->Progress().GetPageAttempts(1); }

    const ContentMetadata& _content = Content("TaskheelTemplate_2"); // in one word, a mark belongs below its letter
    const TaskheelTemplateInput& _input = *PlayableInput<TaskheelTemplateInput>(_content);
};

}

TEST_F(Diacritics, IsPlayedToTheEnd)
{
    Play(_content);
    RunUntilReady();
    for (size_t page = 0; page < _input._taskheelPages.size(); ++page) {
        EXPECT_EQ(_activity->Progress().ActivePage, int(page) + 1);
        Run(0.3f);
        FillRightly(page);
        EXPECT_EQ(_activity->Progress().CorrectAttempts(), 1) << page;
        Run(4.5f);
    }
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(Diacritics, ATapOnAMarkDoesntCutOffTheWordThatIsAsked)
{
    Play(_content);
    RunUntilReady();
    RunUntil([] { return QuestionText::IsOneSpeaking(); });
    TapSeen(_input._taskheelPages[0]._options[0]);
    Run(0.2f);
    EXPECT_TRUE(QuestionText::IsOneSpeaking());
}

TEST_F(Diacritics, WrongMarksGoAndRightOnesStay)
{
    Play(_content);
    RunUntilReady();
    Run(0.3f);
    const std::string& first = _input._taskheelPages[0]._placeHolderForTaskheel[0];
    FillRightly(0, 2);
    EXPECT_EQ(Attempts().totalAttempts, 0) << "a letter still waits";
    Drop(first, 2, true); // the right mark, but below
    EXPECT_EQ(Attempts().totalAttempts, 1);
    Drop(first, 2, false);
    EXPECT_EQ(Attempts().totalAttempts, 1) << "the letter still shows what was wrong";
    Run(1.2f);
    Drop(first, 2, true);
    EXPECT_EQ(Attempts().totalAttempts, 2);
    Run(0.2f);
    EXPECT_TRUE(Seen("Blocker")) << "it completes itself";
    Run(7);
    EXPECT_EQ(_activity->Progress().ActivePage, 2);
    EXPECT_FALSE(Seen("Blocker"));
}

TEST_F(Diacritics, AMarkMayLieBesideItsPlaceButOneLostOnItsWayIsNoAnswer)
{
    Play(_content);
    RunUntilReady();
    Run(0.3f);
    FillRightly(0, 2);
    const Point mark = Hand::Middle(*Seen(_input._taskheelPages[0]._placeHolderForTaskheel[0]));
    const Point place = Hand::Middle(Circle(2, false)), below = Hand::Middle(Circle(2, true));
    for (const float millimetres : {136, 68}) {
        Screen::SetMillimetres(millimetres);
        for (const Point lost : {Lerp(mark, place, 0.3f), Lerp(mark, place, 0.6f), (below + place) * 0.5f})
            Hand::Drag(mark, lost);
        EXPECT_EQ(Attempts().totalAttempts, 0) << millimetres;
    }
    Screen::SetMillimetres(0);
    Hand::Drag(mark, place + Point{-100, 60});
    EXPECT_EQ(Attempts().correctAttempts, 1);
}

TEST_F(Diacritics, AnAssessmentTakesTheFirstFullWord)
{
    for (const bool isRight : {true, false}) {
        _reports = 0;
        PlayAsQuestion(_content, LearningType::SUMMATIVE_ASSESSMENT);
        RunUntilReady();
        Run(0.3f);
        FillRightly(0, isRight ? 3 : 2);
        if (!isRight)
            Drop(_input._taskheelPages[0]._options[1], 2, false);
        Run(0.2f);
        EXPECT_EQ(_reports, 1);
        EXPECT_EQ(_correct, int(isRight));
        EXPECT_EQ(_total, 1);
        EXPECT_EQ(_activity->Progress().ActivePage, 1) << "the question stays on the screen, and its speaker works";
        TapSeen("Say");
        _canvases->Destroy();
    }
}
