#include "content/progress/assessment_kinds.h"
#include "backend/analytics/analytics_service.h"
#include "backend/services/student_service.h"
#include "content/progress/ene_utility.h"
#include "core/vocabulary/status_codes.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/scene_manager.h"
#include "sign_in/flow/login_resolver.h"
#include "sign_in/flow/student_resolver.h"
#include <algorithm>

COMPONENT(BaselineProgressHandler);
COMPONENT(SummativeProgressHandler);
COMPONENT(FormativeProgressUpdateHandler);
COMPONENT(FormativeProgressIgnoreHandler);
COMPONENT(AssessmentBankProgressHandler);

void BaselineProgressHandler::Begin()
{
    // Without a deliverable, the assessment is played right after signing in. Then its Back button lets another child
    // sign in. Otherwise the button leads back to the home screen.
    if (!_deliverableDto)
        _assessment->_askWhoIsThere = [] { LoginResolver::studentResolver().AskWhoIsThere(); };
}

// ---- in lessons ----

void FormativeProgressUpdateHandler::Complete()
{
    if (_finished && _deliverableDto)
        for (auto& question : _questionsProgress)
            question._deliverablePayload = _deliverableDto->_payload;
}

void FormativeProgressIgnoreHandler::Begin()
{
    School()._deliverablePostEvent.Add(this, [this](bool, const auto*, DeliverableResponseType, ErrorType errorType) {
        if (_post.TakeAnswer())
            OnDeliverablePostEvent(errorType);
    });
}

void FormativeProgressIgnoreHandler::OnQuestionsProgressReceived()
{
    if (!_finished || !_deliverableDto)
        return _assessment->LoadNextState();
    EnEUtility::UpdateAssessmentScores(_questionsProgress);
    if (!IsClosed(_deliverableDto->_deliverableStatus)) { // other items are still open
        _assessment->ClearQuestionProgress();
        return _assessment->LoadNextState();
    }
    const auto submit = [this] {
        School().PostNormalDeliverableStatus(BackendResponse::DeliverableStatus::FINISHED, 0,
                                             _deliverableDto->_payload);
    };
    _post.Send(submit, *this, [this] {
        _assessment->ClearQuestionProgress();
        _assessment->LoadNextState();
    });
}

void FormativeProgressIgnoreHandler::OnDeliverablePostEvent(ErrorType errorType)
{
    const Action askAgain = While(this, [this] { OnQuestionsProgressReceived(); });
    if (errorType == ErrorType::HttpError || errorType == ErrorType::NoNetwork) {
        if (errorType == ErrorType::HttpError)
            Statistics().ReportEventError(AnalyticParam::DATA_ISSUE);
        return QirelUtility::ShowPageFailure(errorType, askAgain,
                                             [] { SceneManager::_instance().PushScene(StudentScene()); });
    }
    _assessment->ClearQuestionProgress();
    _assessment->LoadNextState();
}

// ---- the assessment bank ----

void AssessmentBankProgressHandler::Begin()
{
    CountPending(); // the questions may be there by now
    _assessment->_questionsReceived.Add(this, [this] { CountPending(); });
}

void AssessmentBankProgressHandler::CountPending()
{
    const std::vector<ContentProgress> questions = _assessment->RemoteQuestions();
    pendingQuestions = int(std::ranges::count(questions, ContentProgress::PENDING));
    isFirstQuestion = !questions.empty() && questions.front() == ContentProgress::PENDING;
    if (pendingQuestions > 0)
        _assessment->SetActivePage(int(questions.size()) - pendingQuestions);
}

void AssessmentBankProgressHandler::Submit()
{
    const auto& assessment = AppLauncher::AssessmentBankAssessment;
    const auto& answer = _questionsProgress.front();
    School().PostABAssessmentQuestionProgress(assessment ? assessment->_assessmentId : "",
                                              IAssessment::_currentQuestionId, answer._timeSpent, isFirstQuestion,
                                              pendingQuestions == 1, answer._isAnswerCorrect);
}

void AssessmentBankProgressHandler::OnHandedIn()
{
    OnAnsweredBefore();
    if (_contentPlayInfo && _finished)
        ReportPlay(AnalyticParam::VAL_SOURCE_LEARN_SECTION_INCOMPLETE, AnalyticParam::VAL_CONTENT_TYPE_ASSESSMENT_BANK,
                   GameplayProgress::Complete);
}

void AssessmentBankProgressHandler::OnAnsweredBefore()
{
    isFirstQuestion = false;
    --pendingQuestions;
}
