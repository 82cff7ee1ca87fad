#pragma once
#include "backend/records/assessments.h"
#include "engine/core.h"

/// An assessment, as seen by the handlers that report its answers to the school. The assessment template implements it.
/// After each answered question the assessment tells its listeners, and waits until one of them calls LoadNextState.
class IAssessment {
public:
    using QuestionsProgress = std::vector<BackendResponse::AssessmentQuestionsProgressEntity>;

    /// Raised after each answered question. Passes the answers that the school hasn't accepted yet, or null if there
    /// are none. The second value is true after the last question.
    Event<const QuestionsProgress*, bool> _assessmentProgressListener;
    /// Passes the same values, but as soon as the child has answered: the child may leave during the praise that
    /// follows.
    Event<const QuestionsProgress&, bool> _answered;
    Event<> _questionsReceived;                   // the school has sent them: RemoteQuestions() is filled
    static inline std::string _currentQuestionId; // of the question that shows
    // Called when a child says, with a button, that the assessment is meant for another child. If null, the assessment
    // just quits.
    Action _askWhoIsThere;

    virtual ~IAssessment() = default;
    /// The school's record of each question: done or not. Empty until the school has answered.
    virtual std::vector<ContentProgress> RemoteQuestions() const = 0;
    virtual bool IsAskedAgain() const = 0;    // true if the school already had an answer to the present question
    virtual void SetActivePage(int page) = 0; // the page to begin with
    virtual void ClearQuestionProgress() = 0;
    virtual void LoadNextState() = 0;           // the next question, or the end
    virtual void SubmitProgressAtBackend() = 0; // tells the listeners again
};
