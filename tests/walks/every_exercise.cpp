// Plays every kind of exercise by finger. New kinds are included automatically. SHARE=2/4 plays every fourth kind,
// beginning with the second; ONLY=MCQ plays all contents of one kind, ONLY=MCQ_1 one content. With STAY=1 the child
// doesn't leave after the last answer: then the exercise must end by itself.
#include "backend/services/student_service.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_manager.h"
#include "content/play/player.h"
#include "content/play/scene_names.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/ui/image.h"
#include "shell/popups/shrinking_popup.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "tests/driver/ear.h"
#include "tests/driver/sample_play.h"
#include "tests/walks/learner.h"

namespace {

using Handler = ContentPlayProgressHandler;
using Manner = Learner::Manner;

class EveryExercise : public Walk {
protected:
    EveryExercise()
    {
        Do({"microphone school/files/Qirelora-VO/Stories/shy_duck.mp3", "camera school/files/videos/sun.mp4",
            "child MARYAM000001"});
    }

    /// Returns the first sample of each kind, and every content that has a bundle of its own. Of contents that only
    /// differ in their letter, such as "TraceLetter_alif" and "TraceLetter_ba", returns only the first.
    static std::vector<ContentMetadata> Samples(Function<bool(const ContentMetadata&)> fits)
    {
        const char *only = std::getenv("ONLY"), *share = std::getenv("SHARE");
        const std::string which = only ? only : share ? share : "all";
        return SamplePlay::Chosen(which, [fits](const ContentMetadata& content) -> std::string {
            const std::string& id = content._id;
            if (!fits(content))
                return {};
            if (!NeedsBundle(content._contentType))
                return std::string(NameOfType(content._contentType));
            return std::isdigit(id.back()) ? id : id.substr(0, id.rfind('_'));
        });
    }

    school::Kept Kept() { return _school.School().KeptOf(School()._currentStudent->_studentId); }
    void Forget() // deletes the school's results, so that the next play must bring its own
    {
        _school.School().Keep(School()._currentStudent->_studentId, {});
    }

    // ---- in a lesson ----

    static constexpr std::string_view FreePlay[] = {"CubeBoard_1", "TileBoard_1", "ColoringBook_1", "DrawingPad_1",
                                                    "MatchShapes_2"};  // only Back ends these
    static constexpr std::string_view WithAClock = "LetterBalloons_1"; // ends with the time, not with an answer

    static bool HasEnd(const ContentMetadata& content)
    {
        const bool isActivity = content._contentType == ContentType::Common_Game_Template;
        return SamplePlay::IsExercise(content._contentType) ||
               (isActivity && std::ranges::count(FreePlay, content._id) == 0);
    }

    void Open(const ContentMetadata& content)
    {
        UIManager::DestroyAllUIs();
        SceneManager::_instance().PushScene(StudentScene());
        SteppedClock::Wait(0.5);
        SamplePlay::Open(SamplePlay::Lesson);
        SteppedClock::Wait(0.5);
        SamplePlay::HandlerInLesson(content).Play();
        WaitFor([] { return Scenes::Current() != ContentPlayer::Constants::NORMAL_DELIVERABLE_CONTENTS_SCENE; }, 60);
    }
    int TimesDone(const std::string& content)
    {
        const school::Kept kept = Kept();
        const school::KeptTask* task = kept._tasks.Find(SamplePlay::Lesson);
        const school::KeptContent* done = task ? task->_contents.Find(content) : nullptr;
        return done ? done->_times : 0;
    }

    // ---- in an assessment ----

    static constexpr const char* Test = "Assessment_5"; // has questions of every kind

    /// Plays to the last answer. If the child's mistakes lead nowhere, a tutor who knows the answers takes over after
    /// some time.
    static void Answer(const ContentMetadata& content, Manner manner)
    {
        const int patience = UntilRight::Has(content._contentType) ? 12 : 150;
        Learner learner(manner), tutor(Manner::AllRight);
        for (int moves = 0; moves < 150; ++moves) {
            SteppedClock::Wait(1.5);
            if (Onlooker::Find("AllAnswered"))
                return;
            (moves < patience ? learner : tutor).Move();
        }
        throw std::runtime_error(content._id + " never comes to its end");
    }
};

}

TEST_F(EveryExercise, IsDoneForAChildWhoLeavesRightAfterTheLastAnswer)
{
    for (const ContentMetadata& content : Samples(&HasEnd)) {
        SCOPED_TRACE(content._id);
        Open(content);
        const std::optional<double> delay = Learner::Solve();
        fmt::print(stderr, "{}: {}\n", content._id,
                   delay ? fmt::format("done {:.1f} s after the last touch", *delay)
                         : "the test can't solve this; tests/know_how.cpp in its folder must say how");
        EXPECT_LE(delay.value_or(HUGE_VAL), content._id == WithAClock ? 60 : 0.5);
        if (std::getenv("STAY"))
            EXPECT_TRUE(WaitFor([] { return !Handler::IsPlaying(); }, 60)) << "it doesn't end after the last answer";
        SteppedClock::Wait(0.5);
        TapIfThere("Back");
        EXPECT_TRUE(WaitFor([] { return !Handler::IsPlaying(); }, 60));
        WaitFor([&] { return TimesDone(content._id) > 0; }, 5);
        EXPECT_EQ(TimesDone(content._id), 1);
        Forget();
    }
}

TEST_F(EveryExercise, EndsAudiblyForAChildWhoStays)
{
    constexpr double Longest = 60; // seconds from the last answer
    constexpr std::string_view WithoutStars[] = {"Coloring_1", "ColourName_1", "FreeDraw_1",
                                                 "Reading_1"}; // these end with praise instead
    for (const ContentMetadata& content : Samples(&HasEnd)) {
        SCOPED_TRACE(content._id);
        Open(content);
        EXPECT_TRUE(Learner::Solve());
        Ear ear;
        while (Handler::IsPlaying() && ear.Now() < Longest)
            ear.ListenFor(0.1);
        EXPECT_FALSE(Handler::IsPlaying()) << "it doesn't end after the last answer";
        const bool isPraised = std::ranges::count(WithoutStars, content._id);
        EXPECT_TRUE(std::ranges::any_of(ear.Heard(), [isPraised](const Ear::Sound& sound) {
            return isPraised ? sound.IsSpoken() : sound.Name() == "end_run";
        }));
    }
}

/// Returns the name of the button at this place, if it is a button that remains to be tapped after the last answer.
/// Only buttons with an icon count, because all others are answers. Buttons of popups don't count, because a popup
/// itself tells the child what to do.
static std::string_view ButtonThatIsLeft(Point place)
{
    const Object* touched = Pointers::Topmost(place);
    const Button* button = touched ? touched->GetAbove<Button>() : nullptr;
    if (!button || button->Owner().GetAbove<ShrinkingPopup>())
        return {};
    const auto isIcon = [](const Image* image) {
        return image->_picture.ToText().find("pictures/icons/") != std::string_view::npos;
    };
    return std::ranges::any_of(button->Owner().GetAllBelow<Image>(), isIcon) ? button->Owner().NameText() : "";
}

/// Whether a child who does nothing more hears and sees that this button is left to tap.
static bool IsLedTo(Point button)
{
    constexpr double Patience = 11;
    Ear ear;
    while (!HintManager::IsShowing() && ear.Now() < Patience)
        ear.ListenFor(0.1);
    ear.ListenFor(0.5); // until the hand has arrived
    const Object& hand = HintManager::instance()->Hand()->Owner();
    const bool isTold = std::ranges::any_of(ear.Heard(), &Ear::Sound::IsSpoken);
    return isTold && HintManager::IsShowing() && Distance(hand.WorldPosition().Flat(), button) < 50;
}

/// Some exercises are only done once the child has tapped a button after the last answer. A voice and a hand must lead
/// the child to this button.
TEST_F(EveryExercise, LeadsToTheButtonThatIsLeft)
{
    for (const ContentMetadata& content : Samples(&HasEnd)) {
        SCOPED_TRACE(content._id);
        Open(content);
        std::set<std::string_view> ledTo;
        std::string_view last;
        int touches = 0;
        Hand::MoveLikeAChild = [&](const std::vector<Point>& way) {
            const bool isAfterAnswer = touches++ > 0 && way.size() == 1;
            last = isAfterAnswer ? ButtonThatIsLeft(way[0]) : "";
            if (!last.empty() && !ledTo.contains(last) && IsLedTo(way[0]))
                ledTo.insert(last);
            Hand::Press(way[0]);
            Hand::MoveAlong(way);
            Hand::Release();
        };
        EXPECT_TRUE(Learner::Solve());
        Hand::MoveLikeAChild = nullptr;
        EXPECT_TRUE(last.empty() || ledTo.contains(last)) << "no voice and hand lead the child to the button " << last;
    }
}

TEST_F(EveryExercise, ReachesTheSchoolAsItWasAnswered)
{
    AssessmentInput& test = *Metadata().GetTemplateMetadata<AssessmentInput>(*Metadata().GetContentMetadata(Test));
    const auto questions = test._assesmentQuestions;
    for (const ContentMetadata& content :
         Samples([](const ContentMetadata& each) { return SamplePlay::IsExercise(each._contentType); })) {
        SCOPED_TRACE(content._id);
        const auto asked =
            std::ranges::find(questions, content._contentType, &AssessmentInputQuestion::_assessmentQuestionType);
        if (asked == questions.end()) {
            ADD_FAILURE() << Test << " has no question of this kind";
            continue;
        }
        const std::string statement = asked->_questionStatmentId;
        const auto* played =
            Metadata().GetContentMetadata(Metadata().GetAssessmentQuestion(statement)._contentMetadataId);
        test._assesmentQuestions = {*asked};
        for (const Manner manner : {Manner::AllRight, Manner::AllWrong}) {
            Handler::GetSummativeHandler(*Metadata().GetContentMetadata(Test), {}).Play();
            Answer(*played, manner);
            const bool isRight = manner == Manner::AllRight || UntilRight::Has(content._contentType);
            const school::Kept kept = Kept();
            const auto answers = kept._assessments.Find(Test);
            const auto answer = answers ? answers->_questions.Find(asked->_questionId) : nullptr;
            EXPECT_TRUE(answer) << "the school has no answer";
            if (answer)
                EXPECT_EQ(answer->_right, isRight)
                    << (manner == Manner::AllRight ? "the child answered rightly" : "the child answered wrongly");
            TapIfThere("Finish");
            EXPECT_TRUE(WaitFor([] { return !Handler::IsPlaying(); }, 30));
            SteppedClock::Wait(1);
            Forget();
        }
    }
    test._assesmentQuestions = questions;
}
