#pragma once
#include "backend/records/assessments.h"
#include "engine/core.h"

/// An assessment, as seen by the handlers that send its answers to the school (assessment_progress_handler.h). After
/// each answered question the assessment raises _assessmentProgressListener, then waits until a handler calls
/// LoadNextState().
class IAssessment {
public:
    using QuestionsProgress = std::vector<BackendResponse::AssessmentQuestionsProgressEntity>;

    /// Raised after each answered question, and by SubmitProgressAtBackend(). The first value lists all answers since
    /// the last ClearQuestionProgress(), or is null if there are none. The second is true after the last question.
    Event<const QuestionsProgress*, bool> _assessmentProgressListener;
    /// Raised as soon as the child has answered, before the praise. Handlers can store the answer at this moment. Then
    /// it isn't lost if the child leaves during the praise. The values are those of _assessmentProgressListener.
    Event<const QuestionsProgress&, bool> _answered;
    Event<> _questionsReceived; // raised when the school has sent the questions: RemoteQuestions() is filled now
    static inline std::string _currentQuestionId; // the question that the child sees now
    /// Lets another child sign in. The first screen of a baseline assessment shows which child is signed in, and its
    /// Back button calls this function. If the function is null, the button quits the assessment.
    Action _askWhoIsThere;

    virtual ~IAssessment() = default;
    /// Returns for each question whether it is done, as far as the school knows. Empty until the school has answered.
    virtual std::vector<ContentProgress> RemoteQuestions() const = 0;
    virtual bool IsAskedAgain() const = 0;    // true if the school already had an answer to the present question
    virtual void SetActivePage(int page) = 0; // sets the page with which the assessment begins
    virtual void ClearQuestionProgress() = 0;
    virtual void LoadNextState() = 0; // goes on with the next question, or ends the assessment
    /// Raises _assessmentProgressListener again, so that the handler tries once more to send the answers.
    virtual void SubmitProgressAtBackend() = 0;
};
