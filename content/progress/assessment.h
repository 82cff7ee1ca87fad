#pragma once
#include "backend/records/assessments.h"
#include "engine/core.h"

/// What those who report an assessment need of it; the assessment template is one. After each answered question it
/// tells its listeners and waits until one of them calls LoadNextState.
class IAssessment {
public:
    using QuestionsProgress = std::vector<BackendResponse::AssessmentQuestionsProgressEntity>;

    /// The answers that the school hasn't accepted yet, none if there are none, and whether that was the last question.
    Event<const QuestionsProgress*, bool> _assessmentProgressListener;
    /// The same as soon as the child has answered. Praise follows, and may never be heard to its end.
    Event<const QuestionsProgress&, bool> _answered;
    Event<> _questionsReceived;                   // from the school: from now on it has RemoteQuestions()
    static inline std::string _currentQuestionId; // of the question that shows
    Action _askWhoIsThere;                        // for who isn't the child that is asked; none: that one only leaves

    virtual ~IAssessment() = default;
    virtual std::vector<ContentProgress> RemoteQuestions() const = 0; // as the school has them; empty until it answered
    virtual bool IsAskedAgain() const = 0;    // the school had an answer to the question that shows
    virtual void SetActivePage(int page) = 0; // where it begins
    virtual void ClearQuestionProgress() = 0;
    virtual void LoadNextState() = 0;           // the next question, or the end
    virtual void SubmitProgressAtBackend() = 0; // tells the listeners once more
};
