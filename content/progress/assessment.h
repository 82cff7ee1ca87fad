#pragma once
#include "backend/records/assessments.h"
#include "engine/core.h"

/// An assessment, as seen by the handlers that report its answers; the assessment template is one. After each answered
/// question it tells its listeners, and waits until one of them calls LoadNextState.
class IAssessment {
public:
    using QuestionsProgress = std::vector<BackendResponse::AssessmentQuestionsProgressEntity>;

    /// Raised after each answered question: with the answers that the school hasn't accepted yet, or null if there are
    /// none, and with true after the last question.
    Event<const QuestionsProgress*, bool> _assessmentProgressListener;
    /// Raised with the same values, but as soon as the child has answered: it may leave during the praise that follows.
    Event<const QuestionsProgress&, bool> _answered;
    Event<> _questionsReceived;                   // the school has sent them: RemoteQuestions() is filled
    static inline std::string _currentQuestionId; // of the question that shows
    // Called when the child taps that it isn't the one to be assessed. If null, the assessment just quits.
    Action _askWhoIsThere;

    virtual ~IAssessment() = default;
    virtual std::vector<ContentProgress> RemoteQuestions() const = 0; // as the school has them; empty until it answered
    virtual bool IsAskedAgain() const = 0;    // the school already had an answer to the present question
    virtual void SetActivePage(int page) = 0; // the page to begin with
    virtual void ClearQuestionProgress() = 0;
    virtual void LoadNextState() = 0;           // the next question, or the end
    virtual void SubmitProgressAtBackend() = 0; // tells the listeners again
};
