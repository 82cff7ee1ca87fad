#include "backend/analytics/analytics_service.h"
#include "backend/requests/requests.h"
#include "backend/services/student_service.h"
#include "content/progress/ene_utility.h"
#include "content/progress/progress_handlers.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"

COMPONENT(LessonProgressUpdateHandler);
COMPONENT(GRContentProgressHandler);
COMPONENT(LessonProgressIgnoreHandler);
COMPONENT(GRContentProgressIgnoreHandler);
COMPONENT(DeliverableProgressUpdateHandler);
COMPONENT(DeliverableProgressIgnoreHandler);

using BackendResponse::DeliverableStatus;

// ---- items ----

std::optional<ContentPlayProgressHandler::AssessmentReport> LessonProgressUpdateHandler::ReportOfAssessment() const
{
    return AssessmentReport{AssessmentType::FORMATIVE, AnalyticParam::VAL_CONTENT_TYPE_FA};
}

std::optional<ContentPlayProgressHandler::AssessmentReport> LessonProgressIgnoreHandler::ReportOfAssessment() const
{
    return AssessmentReport{AssessmentType::FORMATIVE, AnalyticParam::VAL_CONTENT_TYPE_FA, true};
}

void LessonProgressUpdateHandler::PostDeliverableStarted()
{
    if (_deliverableDto->_deliverableStatus == DeliverableStatus::ASSIGNED)
        School().PostNormalDeliverableStatus(DeliverableStatus::STARTED, 0, _deliverableDto->_payload);
}

void LessonProgressUpdateHandler::OnFailure(ErrorType error)
{
    PostDeliverableStarted();
    ContentPlayProgressHandler::OnFailure(error);
}

std::optional<RequestMessage> LessonProgressUpdateHandler::ReportOfResult() const
{
    if (_request._deliverableContent->_contentType() == ContentType::EnE)
        return Requests::Lessons::PostEnEStatus(EnEUtility::GetEnEObject(_request._content._id));
    return Requests::Lessons::PostNormalDeliverableContentProgress(_request._deliverableContent->_payload);
}

void LessonProgressUpdateHandler::OnOutcome(GameplayProgress progress, const GamePlayParams*)
{
    if (progress == GameplayProgress::Quit)
        return GoBack();
    School()._lessonsProgressPostEvent.Add(
        this, [this](bool success, const BackendResponse::DeliverableEntity*, ErrorType errorType, int statusCode) {
            if (_post.TakeAnswer())
                OnPostLessonProgressResponse(success, errorType, statusCode);
        });
    UIManager::LoadUI<LoadingUI>();
    const auto submit = [this] {
        if (_request._deliverableContent->_contentType() == ContentType::EnE)
            School().PostEnEProgress(EnEUtility::GetEnEObject(_request._content._id));
        else
            PostLessonProgress();
    };
    _post.Send(submit, *this, [this] { GoBack(); });
}

void LessonProgressUpdateHandler::PostLessonProgress()
{
    School().PostNormalDeliverableContentProgress(_request._deliverableContent->_payload);
}

void LessonProgressUpdateHandler::OnPostLessonProgressResponse(bool success, ErrorType errorType, int statusCode)
{
    if (success || statusCode == StatusCodes::PROGRESS_ALREADY_POSTED)
        return GoBack();
    const Action goBack = While(this, [this] { GoBack(); });
    if (IsErrorNetwork(errorType)) // the result is safe, even if the child doesn't wait
        return QirelUtility::ShowNoWifiPopup(While(this, [this] { _post.SendAgain(); }), goBack);

    if (statusCode != StatusCodes::LESSON_UNASSIGNED_ACTIVITY_PROGRESS && statusCode != StatusCodes::LESSON_UNASSIGNED)
        return QirelUtility::ShowOneButtonPopup(IsErrorHttp(errorType) ? "KEY_API_ISSUE" : "KEY_DATA_ISSUE", "KEY_OK",
                                                goBack);
    const auto goBackAndReport = [goBack] {
        goBack();
        Statistics().ReportEventError(AnalyticParam::LESSON_UNASSIGNED);
    };
    QirelUtility::ShowOneButtonPopup("KEY_LESSON_UNASSIGNED", "KEY_OK", goBackAndReport, "");
}

// ---- items of books ----

void GRContentProgressHandler::PostDeliverableStarted()
{
    if (_deliverableDto->_deliverableStatus == DeliverableStatus::ASSIGNED)
        School().PutGuidedReadingDeliverableStatus(DeliverableStatus::STARTED, _deliverableDto->_payload);
}

void GRContentProgressHandler::PostLessonProgress()
{
    School().PutGuidedReadingDeliverableContentProgress(_timeSpent, _request._deliverableContent->_payload);
}

std::optional<RequestMessage> GRContentProgressHandler::ReportOfResult() const
{
    return Requests::Lessons::PutGuidedReadingDeliverableContentProgress(_timeSpent,
                                                                         _request._deliverableContent->_payload);
}

// ---- assigned work that is a single content ----

std::optional<ContentPlayProgressHandler::AssessmentReport> DeliverableProgressUpdateHandler::ReportOfAssessment() const
{
    return AssessmentReport{AssessmentType::BASE_LINE, AnalyticParam::VAL_CONTENT_TYPE_BASELINE};
}

void DeliverableProgressUpdateHandler::OnPlayStarted()
{
    if (_deliverableDto->_deliverableStatus == DeliverableStatus::ASSIGNED)
        School().PostNormalDeliverableStatus(DeliverableStatus::STARTED, 0, _deliverableDto->_payload);
}

std::optional<RequestMessage> DeliverableProgressUpdateHandler::ReportOfResult() const
{
    return Requests::Deliverables::PostNormalDeliverableStatus(DeliverableStatus::FINISHED, _timeSpent,
                                                               _deliverableDto->_payload);
}

void DeliverableProgressUpdateHandler::OnOutcome(GameplayProgress progress, const GamePlayParams*)
{
    // The child had finished, and left during the praise. The outbox reports FINISHED, so STARTED must not follow.
    if (progress == GameplayProgress::Quit && IsResultKept())
        return GoBack();
    const bool isDone = progress == GameplayProgress::Complete;
    School()._deliverablePostEvent.Add(this, [this, isDone](bool success, const BackendResponse::Deliverables*,
                                                            DeliverableResponseType, ErrorType errorType) {
        if (!_post.TakeAnswer())
            return;
        if (!isDone && School()._hasSchoolPost) // the school may have these seconds: never send them twice
            _timeSpent = 0;
        OnPosted(success, errorType);
    });
    UIManager::LoadUI<LoadingUI>();
    const auto submit = [this, isDone] {
        const auto status = isDone ? DeliverableStatus::FINISHED : DeliverableStatus::STARTED;
        School().PostNormalDeliverableStatus(status, _timeSpent, _deliverableDto->_payload);
    };
    _post.Send(submit, *this, [this] { GoBack(); });
}

void DeliverableProgressUpdateHandler::OnPosted(bool success, ErrorType errorType)
{
    if (success)
        return GoBack();
    if (IsErrorNetwork(errorType))
        return QirelUtility::ShowNoWifiPopup(While(this, [this] { _post.SendAgain(); }),
                                             While(this, [this] { GoBack(); }));
    Destroy();
    QirelUtility::ShowOneButtonPopup(IsErrorHttp(errorType) ? "KEY_FAILED_API_CALL_MSG" : "KEY_DATA_ISSUE", "KEY_OK",
                                     [] { SceneManager::_instance().PushScene(StudentScene()); });
}
