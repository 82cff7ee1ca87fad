#include "backend/requests/dispatch.h"
#include "backend/tests/patience.h"
#include "content/progress/assessment.h"
#include "content/progress/assessment_progress_handler.h"
#include "content/progress/ene_utility.h"
#include "content/tests/playing.h"
#include "engine/net/http.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/scene_manager.h"
#include <fmt/format.h>

namespace {

/// An assessment that only counts its pages.
class TestAssessment final : public Component, public IAssessment {
public:
    std::vector<ContentProgress> _remote;
    int _page = 0;
    int _states = 0; // how often it was told to go on
    QuestionsProgress _answers;
    bool _isAskedAgain = false;

    void Answer(bool isRight, bool isLast = false)
    {
        _currentQuestionId = "q" + std::to_string(_page);
        _answers.emplace_back()._isAnswerCorrect = isRight;
        _isLast = isLast;
        SubmitProgressAtBackend();
    }
    std::vector<ContentProgress> RemoteQuestions() const override { return _remote; }
    bool IsAskedAgain() const override { return _isAskedAgain; }
    void SetActivePage(int page) override { _page = page; }
    void ClearQuestionProgress() override { _answers.clear(); }
    void LoadNextState() override { ++_page, ++_states; }
    void SubmitProgressAtBackend() override
    {
        _assessmentProgressListener.Raise(_answers.empty() ? nullptr : &_answers, _isLast);
    }

private:
    bool _isLast = false;

    DESCRIBE(TestAssessment, Component)
};
COMPONENT(TestAssessment);

class Assessments : public Playing {
protected:
    void Attach(AssessmentType type, std::vector<ContentProgress> remote = {}, bool ignoresUpdates = false,
                Status lesson = Status::ASSIGNED)
    {
        Object& place = Make("Assessment", nullptr);
        _assessment = &place.Add<TestAssessment>();
        _assessment->_remote = std::move(remote);
        AssessmentProgressHandler::AttachProgressHandler(Lesson(lesson), place, type, ignoresUpdates, {});
    }
    /// Answers a question; the school replies with this code.
    void Answer(int code, bool isLast = false)
    {
        _door.Say("progress", code ? "{\"_statusCode\":" + std::to_string(code) + "}" : "<html>");
        _assessment->Answer(true, isLast);
        RunUntilAnswered();
        Run(0.05f);
        RunUntilAnswered();
    }
    void Retry()
    {
        Tap("Retry");
        RunUntilAnswered();
        Run(0.5f);
        RunUntilAnswered();
    }
    Ref<TestAssessment> _assessment;
};

}

TEST_F(Assessments, OfTheBankTellTheFirstAndTheLastQuestionWhateverFailsBetween)
{
    using enum ContentProgress;
    BackendResponse::Assessment picked;
    picked._assessmentId = "AB-1";
    AppLauncher::AssessmentBankAssessment = std::make_shared<BackendResponse::Assessment>(picked);

    Attach(AssessmentType::ASSESSMENT_BANK, {PENDING, PENDING, PENDING});
    EXPECT_EQ(_assessment->_page, 0);
    Answer(0); // the reply can't be read, so the answer has to be sent again
    EXPECT_EQ(_assessment->_states, 0);
    Retry();
    EXPECT_EQ(_assessment->_states, 1);
    Answer(473); // the school had it already
    EXPECT_EQ(Message(), "KEY_ASSESSMENT_COMPLETED_ALREADY");
    PressOk();
    EXPECT_EQ(_assessment->_states, 2);
    Answer(200, true);
    EXPECT_EQ(_assessment->_states, 3);
    EXPECT_EQ(_reported, "q0 first;q0 first;q1;q2 last;");

    _reported.clear();
    Attach(AssessmentType::ASSESSMENT_BANK, {COMPLETED, COMPLETED, PENDING, PENDING});
    EXPECT_EQ(_assessment->_page, 2) << "it goes on where the child left it";
    Answer(200);
    Answer(200, true);
    EXPECT_EQ(_reported, "q2;q3 last;");
    AppLauncher::AssessmentBankAssessment.reset();
}

TEST_F(Assessments, InLessonsGoOnOnceTheSchoolHasTheAnswer)
{
    Attach(AssessmentType::FORMATIVE);
    Answer(200);
    EXPECT_EQ(_assessment->_states, 1);
    EXPECT_TRUE(_assessment->_answers.empty());

    Http::PretendOffline = true;
    _assessment->Answer(true, true);
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    EXPECT_EQ(_assessment->_states, 1);
    Http::PretendOffline = false;
    _door.Say("assessment-question", R"({"_statusCode":200})");
    Retry();
    EXPECT_EQ(_assessment->_states, 2);
    EXPECT_EQ(_reported, "1;1 done;1 done;") << "the last one carries the lesson's note";

    _assessment->SubmitProgressAtBackend(); // nothing to post
    EXPECT_EQ(_assessment->_states, 3);

    _assessment->_isAskedAgain = true;
    Answer(473);
    EXPECT_EQ(_assessment->_states, 4) << "without a word about it";

    Answer(471);
    EXPECT_EQ(Message(), "KEY_ASSESSMENT_COMPLETED_ALREADY");
    PressOk();
    RunUntilIn("DeliverablesScene");
}

TEST_F(Assessments, ASilentSchoolHoldsNoQuestionUpForLong)
{
    Attach(AssessmentType::FORMATIVE);
    _door.Spoil(school::Fault::Silent, "assessment-question");
    Patience = std::chrono::milliseconds(1);
    _assessment->Answer(true);
    Run(3);
    EXPECT_EQ(_assessment->_states, 0);
    Run(5);
    EXPECT_EQ(_assessment->_states, 1);
    EXPECT_TRUE(_assessment->_answers.empty());
    EXPECT_EQ(Backend::Client()._outbox.Bodies("").size(), 1u) << "it is safe";
    Patience = UsualPatience;
    _door.Say("progress", R"({"_statusCode":200})");
    _assessment->Answer(true, true);
    RunUntil([this] { return _assessment->_states == 2; });
    EXPECT_EQ(Backend::Client()._outbox.Bodies("").size(), 1u) << "the next answer doesn't take its place";
    _door.Close(); // otherwise the end of the test would wait for the unanswered request
}

TEST_F(Assessments, ASilentSchoolIsSoonToldFromTheBankAndMayHaveTakenTheAnswer)
{
    Attach(AssessmentType::ASSESSMENT_BANK, {ContentProgress::PENDING, ContentProgress::PENDING});
    for (const auto& [isLast, taken] : {std::pair(false, 473), {true, 471}}) {
        _door.Spoil(school::Fault::Silent, "question-progress");
        Patience = std::chrono::milliseconds(1);
        _assessment->Answer(true, isLast);
        Run(8);
        EXPECT_TRUE(UIManager::IsShowingUI<NoInternetPopup>());
        EXPECT_EQ(_assessment->_states, int(isLast));
        Patience = UsualPatience;
        _door.Say("question-progress", fmt::format(R"({{"_statusCode":{}}})", taken));
        Tap("Retry");
        RunUntil([&] { return _assessment->_states == 1 + isLast; });
        EXPECT_FALSE(UIManager::IsShowingUI<OneButtonPopup>());
    }
    EXPECT_EQ(_reported, "q0 first;q0 first;q1 last;q1 last;");
    _door.Close(); // otherwise the end of the test would wait for the unanswered request
}

TEST_F(Assessments, ASchoolThatRefusesAnswersHoldsNobodyUp)
{
    for (const AssessmentType type :
         {AssessmentType::FORMATIVE, AssessmentType::BASE_LINE, AssessmentType::SUMMATIVE_ASSESSMENT}) {
        Attach(type);
        int states = 0;
        for (const int code : {400, 374, 0}) {
            Answer(code, !code);
            EXPECT_EQ(_assessment->_states, ++states) << code;
            EXPECT_TRUE(_assessment->_answers.empty());
        }
    }
}

TEST_F(Assessments, PlayedAgainInAnOpenLessonFinishNothing)
{
    Attach(AssessmentType::FORMATIVE, {}, true, Status::STARTED);
    _assessment->Answer(true);
    _assessment->Answer(true, true);
    EXPECT_EQ(_assessment->_states, 2);
    RunUntilAnswered();
    EXPECT_NE(Kept()._status, Status::FINISHED);
}

TEST_F(Assessments, PlayedAgainInAFinishedLessonOnlyReportTheEnd)
{
    EnEUtility::_deliverableId = "Lesson_1";
    Attach(AssessmentType::FORMATIVE, {}, true, Status::FINISHED);
    _assessment->Answer(true);
    EXPECT_EQ(_assessment->_states, 1);
    _assessment->Answer(false);
    EXPECT_EQ(_assessment->_states, 2);

    _door.Say("student/deliverable", "<html>");
    _assessment->Answer(true, true);
    EXPECT_EQ(Message(), "KEY_API_ISSUE");
    EXPECT_EQ(_assessment->_states, 2);
    PressOk();
    RunUntil([this] { return _assessment->_states == 3; });
    EXPECT_EQ(Kept()._status, Status::FINISHED);
    EXPECT_EQ(_reported, "");
    EXPECT_NEAR(EnEUtility::GetAssessmentScore(), 66.667, 0.001);
}

TEST(EnrichmentTest, TheLevelFollowsTheScore)
{
    const auto level = [](int id, const char* name, int from, int below, std::initializer_list<const char*> contents) {
        BackendResponse::Level made{id, name, from, below, {}};
        for (const char* content : contents)
            made._contents.push_back({content, {}});
        return made;
    };
    EnEUtility::_deliverableId = "EnrichmentTest";
    EnEUtility::_lessonAssociatedEnE.emplace()._id = 9;
    EnEUtility::_lessonAssociatedEnE->_levels = {level(1, "REM", 0, 50, {"STATIC1", "A", "STATIC2", "B"}),
                                                 level(2, "ENH", 50, 101, {"A", "VID1", "B", "VID2"})};
    const std::pair<float, const char*> cases[] = {
        {-1, "1: B A STATIC1 STATIC2 "}, // the assessment wasn't played here
        {49.9f, "1: B A STATIC1 STATIC2 "},
        {50, "2: VID2 A B VID1 "},
        {100, "2: VID2 A B VID1 "},
    };
    for (const auto& [score, expected] : cases) {
        EnEUtility::SetAssessmentScore(score);
        std::string found;
        for (const auto& content : EnEUtility::GetEnEContentsAAccordingToScore())
            found += content._contentId + " ";
        const auto report = EnEUtility::GetEnEObject(" VID2 ");
        EXPECT_EQ(std::to_string(report._levelId) + ": " + found, expected);
        EXPECT_EQ(report._contentId, "VID2");
        EXPECT_EQ(report._eneId, 9);
    }
    EnEUtility::_lessonAssociatedEnE.reset();
}
