#pragma once
#include "content/progress/assessment_progress_handler.h"

// One handler for each kind of assessment. It sends the answers to the school in the way that this kind needs.

/// For the assessment before the first lesson.
class BaselineProgressHandler final : public AssessmentProgressHandler {
    void Begin() override;

    DESCRIBE(BaselineProgressHandler, AssessmentProgressHandler)
};

/// For the assessment at the end of a term, which is played only once.
class SummativeProgressHandler final : public AssessmentProgressHandler {
    DESCRIBE(SummativeProgressHandler, AssessmentProgressHandler)
};

/// For an assessment within a lesson.
class FormativeProgressUpdateHandler final : public AssessmentProgressHandler {
    void Complete() override;

    DESCRIBE(FormativeProgressUpdateHandler, AssessmentProgressHandler)
};

/// For an assessment within a lesson, if the child has done this assessment before. The school keeps the first answers,
/// so the new ones aren't sent. If the lesson was already finished, the handler only sends this status again.
class FormativeProgressIgnoreHandler final : public AssessmentProgressHandler {
    void Begin() override;
    std::optional<RequestMessage> ReportOfAnswers() const override { return {}; }
    void OnQuestionsProgressReceived() override;
    void OnDeliverablePostEvent(ErrorType errorType);

    DESCRIBE(FormativeProgressIgnoreHandler, AssessmentProgressHandler)
};

/// For an assessment that the child has chosen in the assessment bank. The handler sends one answer at a time. It also
/// tells the school whether the question was the first or the last.
class AssessmentBankProgressHandler final : public AssessmentProgressHandler {
    void Begin() override;
    void CountPending();
    void Submit() override;
    /// Returns nothing, because unsent answers must not be stored and sent later: the school needs the answers in
    /// order. The child is asked these questions again.
    std::optional<RequestMessage> ReportOfAnswers() const override { return {}; }
    void OnHandedIn() override;
    void OnAnsweredBefore() override;
    int pendingQuestions = 0;
    bool isFirstQuestion = false;

    DESCRIBE(AssessmentBankProgressHandler, AssessmentProgressHandler)
};
