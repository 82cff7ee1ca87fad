// Every kind of exercise, by finger. New kinds join by themselves. SHARE="2 4" plays every fourth kind, beginning with
// the second; ONLY=MCQ plays one.
#include "backend/services/student_service.h"
#include "content/play/player.h"
#include "content/play/scene_names.h"
#include "content/progress/content_play_progress_handler.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "tests/driver/sample_play.h"
#include "tests/walks/learner.h"
#include <set>
#include <sstream>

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

    /// The first sample of each kind, and everything that brings a world of its own.
    static std::vector<ContentMetadata> Samples(Function<bool(const ContentMetadata&)> fits)
    {
        int first = 1, step = 1, count = 0;
        if (const char* share = std::getenv("SHARE"))
            std::istringstream(share) >> first >> step;
        const char* only = std::getenv("ONLY");
        std::vector<ContentMetadata> samples;
        std::set<ContentType> met;
        for (const ContentMetadata& content : Metadata()._allContentList()) {
            const ContentType type = content._contentType;
            if (!SamplePlay::CanBePlayed(content) || !fits(content) || (!met.insert(type).second && !NeedsBundle(type)))
                continue;
            if (only ? content._id == only || NameOfType(type) == only : count++ % step == first - 1)
                samples.push_back(content);
        }
        return samples;
    }

    school::Kept Kept() { return _school.School().KeptOf(School()._currentStudent->_studentId); }
    void Forget() // what the school has heard, so that the next play must bring its own
    {
        _school.School().Keep(School()._currentStudent->_studentId, {});
    }
    static bool WaitFor(Function<bool()> holds, double seconds)
    {
        for (const double end = Time::UnscaledNow() + seconds; !holds() && Time::UnscaledNow() < end;)
            SteppedClock::Step();
        return holds();
    }

    // ---- in a lesson ----

    void Open(const ContentMetadata& content, uint64_t seed)
    {
        UIManager::DestroyAllUIs();
        SceneManager::_instance().PushScene(StudentScene());
        SteppedClock::Wait(0.5);
        SamplePlay::Open(SamplePlay::Lesson);
        SteppedClock::Wait(0.5);
        Random::Seed(seed);
        SamplePlay::HandlerInLesson(content).Play();
        WaitFor([] { return Scenes::Current() != ContentPlayer::Constants::NORMAL_DELIVERABLE_CONTENTS_SCENE; }, 60);
    }
    /// Moves until the exercise has ended, or so often. Answers with the last move that touched anything; none: it
    /// can't be solved like this.
    static int Solve(const ContentMetadata& content, int moves)
    {
        Learner learner(content._id, Manner::AllRight);
        int last = 0;
        for (int move = 1; move <= moves; ++move) {
            SteppedClock::Wait(1.5);
            if (!Handler::IsPlaying())
                return last;
            const double before = Time::UnscaledNow();
            learner.Move();
            if (Time::UnscaledNow() > before)
                last = move;
        }
        return 0;
    }
    int TimesDone(const std::string& content)
    {
        const school::Kept kept = Kept();
        const school::KeptTask* task = kept._tasks.Find(SamplePlay::Lesson);
        const school::KeptContent* done = task ? task->_contents.Find(content) : nullptr;
        return done ? done->_times : 0;
    }

    // ---- in an assessment ----

    static constexpr const char* Test = "Assessment_5"; // asks with every kind

    /// These go on until the answer is right.
    static bool CanBeLost(ContentType type)
    {
        using enum ContentType;
        return !IsOneOf(type, MasFem, Dash, DashShortSound, PronounSelection, AdjectiveDab, Emphasis, DropInBox, CWDRAG,
                        MemoryPun, MemoryOpposite, TracingTemplate, Reading, SpeakingTemplate, ScanPhoto);
    }
    /// Where mistakes lead nowhere, somebody helps after some time.
    static void Answer(const ContentMetadata& content, Manner manner)
    {
        const int patience = CanBeLost(content._contentType) ? 150 : 12;
        Learner learner(content._id, manner), tutor(content._id, Manner::AllRight);
        for (int moves = 0; moves < 150; ++moves) {
            SteppedClock::Wait(1.5);
            if (Onlooker::Find("AllAnswered"))
                return;
            (moves < patience ? learner : tutor).Move();
        }
        throw std::runtime_error(content._id + " has no end");
    }
};

}

TEST_F(EveryExercise, IsDoneForWhoLeavesRightAfterTheLastAnswer)
{
    constexpr int Most = 150;
    for (const ContentMetadata& content : Samples([](const ContentMetadata& each) {
             return SamplePlay::IsExercise(each._contentType) || each._contentType == ContentType::Common_Game_Template;
         })) {
        SCOPED_TRACE(content._id);
        Open(content, 1);
        const int moves = Solve(content, Most);
        const bool isSolved = moves > 0 && WaitFor([&] { return TimesDone(content._id) > 0; }, 5);
        fmt::print(stderr, "{}: {}\n", content._id, isSolved ? fmt::format("{} moves", moves) : "it can't solve this");
        if (!isSolved) { // activities of pages have fingers of their own, in their own tests
            EXPECT_FALSE(SamplePlay::IsExercise(content._contentType));
            continue;
        }

        Forget();
        Open(content, 1);
        Solve(content, moves);
        SteppedClock::Wait(0.5);
        TapIfThere("Back");
        EXPECT_TRUE(WaitFor([] { return !Handler::IsPlaying(); }, 60));
        WaitFor([&] { return TimesDone(content._id) > 0; }, 5);
        EXPECT_EQ(TimesDone(content._id), 1) << "it was left after its last answer";
        Forget();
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
            ADD_FAILURE() << Test << " doesn't ask with it";
            continue;
        }
        const std::string statement = asked->_questionStatmentId;
        const auto* played =
            Metadata().GetContentMetadata(Metadata().GetAssessmentQuestion(statement)._contentMetadataId);
        test._assesmentQuestions = {*asked};
        for (const Manner manner : {Manner::AllRight, Manner::AllWrong}) {
            Handler::GetSummativeHandler(*Metadata().GetContentMetadata(Test), {}).Play();
            Answer(*played, manner);
            const bool isRight = manner == Manner::AllRight || !CanBeLost(content._contentType);
            const school::Kept kept = Kept();
            const auto* answers = kept._assessments.Find(Test);
            const auto* answer = answers ? answers->_questions.Find(asked->_questionId) : nullptr;
            EXPECT_TRUE(answer) << "the school has heard nothing";
            if (answer)
                EXPECT_EQ(answer->_right, isRight) << (manner == Manner::AllRight ? "rightly" : "wrongly");
            TapIfThere("Finish");
            EXPECT_TRUE(WaitFor([] { return !Handler::IsPlaying(); }, 30));
            SteppedClock::Wait(1);
            Forget();
        }
    }
    test._assesmentQuestions = questions;
}
