#include "content/progress/assessment_progress_handler.h"
#include "backend/analytics/analytics_service.h"
#include "backend/requests/requests.h"
#include "backend/services/student_service.h"
#include "content/play/item_done.h"
#include "content/play/trouble.h"
#include "content/progress/assessment_kinds.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"

static AssessmentProgressHandler& Add(Object& to, AssessmentType type, bool ignoreUpdate)
{
    switch (type) {
    case AssessmentType::ASSESSMENT_BANK: return to.Add<AssessmentBankProgressHandler>();
    case AssessmentType::SUMMATIVE_ASSESSMENT: return to.Add<SummativeProgressHandler>();
    case AssessmentType::BASE_LINE: return to.Add<BaselineProgressHandler>();
    default: break;
    }
    if (ignoreUpdate)
        return to.Add<FormativeProgressIgnoreHandler>();
    return to.Add<FormativeProgressUpdateHandler>();
}

void AssessmentProgressHandler::AttachProgressHandler(Deliverable deliverableDto, Object& playingObject,
                                                      AssessmentType assessmentType, bool ignoreUpdate,
                                                      PlayInfo contentPlayInfo)
{
    IAssessment* assessment = playingObject.Get<IAssessment>();
    if (!assessment)
        return;
    AssessmentProgressHandler& handler = Add(playingObject, assessmentType, ignoreUpdate);
    handler._deliverableDto = std::move(deliverableDto);
    handler._contentPlayInfo = std::move(contentPlayInfo);
    handler.Attach(*assessment);
}

void AssessmentProgressHandler::Attach(IAssessment& assessment)
{
    _assessment = &assessment;
    assessment._assessmentProgressListener.Add(
        this, [this](const IAssessment::QuestionsProgress* questionsProgress, bool finished) {
            _questionsProgress = questionsProgress ? *questionsProgress : IAssessment::QuestionsProgress();
            _finished = finished;
            Complete();
            if (const auto report = ReportOfAnswers(); report && questionsProgress)
                _post.Correct(*report);
            OnQuestionsProgressReceived();
        });
    assessment._answered.Add(this, [this](const IAssessment::QuestionsProgress& questionsProgress, bool finished) {
        _questionsProgress = questionsProgress;
        _finished = finished;
        Complete();
        if (const auto report = ReportOfAnswers())
            _post.Keep(*report);
    });
    School()._assessmentQuestionsProgressPostEvent.Add(
        this, [this](bool success, const auto*, ErrorType errorType, int statusCode) {
            if (_post.TakeAnswer())
                OnProgressSubmitted(success, errorType, statusCode);
        });
    Begin();
}

void AssessmentProgressHandler::SubmitProgress()
{
    if (_questionsProgress.empty())
        return _assessment->LoadNextState();
    const Action submit = [this] { Submit(); };
    if (ReportOfAnswers())
        _post.Send(submit, *this, [this] { GoOn(); });
    else // these answers aren't stored for later, so the child is asked to try again
        _post.Send(submit, *this, [this] { OnProgressSubmitted(false, ErrorType::NoNetwork, 0); });
}

void AssessmentProgressHandler::Submit() { School().PostAssessmentQuestionsProgress(_questionsProgress); }

std::optional<RequestMessage> AssessmentProgressHandler::ReportOfAnswers() const
{
    return Requests::Lessons::PostAssessmentQuestionsProgress(_questionsProgress);
}

void AssessmentProgressHandler::OnHandedIn()
{
    if (_contentPlayInfo)
        ReportPlay(_contentPlayInfo->source, _contentPlayInfo->type,
                   _finished ? GameplayProgress::Complete : GameplayProgress::Quit);
}

void AssessmentProgressHandler::GoOn()
{
    _isSentAgain = false;
    _assessment->ClearQuestionProgress();
    OnHandedIn();
    _assessment->LoadNextState();
}

void AssessmentProgressHandler::ReportPlay(std::string_view source, std::string_view type, GameplayProgress progress)
{
    Statistics().ReportEventContentPlay(source, type, EnumName(progress), _contentPlayInfo->contentId, 0);
}

void AssessmentProgressHandler::OnProgressSubmitted(bool success, ErrorType errorType, int statusCode)
{
    // What is sent again may have arrived the first time.
    const bool wasTaken = _isSentAgain && (statusCode == StatusCodes::QUESTION_COMPLETED_ALREADY ||
                                           (_finished && statusCode == StatusCodes::ASSESSMENT_COMPLETED_ALREADY));
    if (success || wasTaken)
        return GoOn();

    const Action goHome = [] { SceneManager::_instance().PushScene(StudentScene()); };
    const bool isSafe = ReportOfAnswers().has_value();
    if (errorType == ErrorType::NoNetwork || (errorType == ErrorType::HttpError && !isSafe)) {
        _isSentAgain = true;
        return ContentPlayer::AskAgain(While(this, [this] { _assessment->SubmitProgressAtBackend(); }), goHome);
    }

    _assessment->ClearQuestionProgress();
    switch (statusCode) {
    case StatusCodes::STUDENT_RECORD_NOT_FOUND: return QirelUtility::StudentRecordNotFound();
    case StatusCodes::ASSESSMENT_COMPLETED_ALREADY:
        ContentPlayer::ItemDone.Raise(); // the assessment also counts as done in its lesson
        return QirelUtility::ShowOneButtonPopup("KEY_ASSESSMENT_COMPLETED_ALREADY", "KEY_OK", goHome);
    case StatusCodes::QUESTION_COMPLETED_ALREADY:
        OnAnsweredBefore();
        if (_assessment->IsAskedAgain()) // the child is repeating an answered question: no message
            return _assessment->LoadNextState();
        return QirelUtility::ShowOneButtonPopup("KEY_ASSESSMENT_COMPLETED_ALREADY", "KEY_OK",
                                                While(this, [this] { _assessment->LoadNextState(); }));
    default:
        if (isSafe) // a school that fails, today or for good, doesn't stop the child
            return GoOn();
        ContentPlayer::GiveUp(goHome, errorType, IsErrorHttp(errorType) ? "KEY_API_ISSUE" : "KEY_DATA_ISSUE");
    }
}
