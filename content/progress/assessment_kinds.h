#pragma once
#include "content/progress/assessment_progress_handler.h"

// How the answers of each kind of assessment reach the school.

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

/// For an assessment within a lesson that is played again. The school only hears of its end if the whole lesson was
/// done before.
class FormativeProgressIgnoreHandler final : public AssessmentProgressHandler {
    void Begin() override;
    std::optional<RequestMessage> ReportOfAnswers() const override { return {}; }
    void OnQuestionsProgressReceived() override;
    void OnDeliverablePostEvent(ErrorType errorType);

    DESCRIBE(FormativeProgressIgnoreHandler, AssessmentProgressHandler)
};

/// For an assessment from the bank, which reports one question at a time. The school must know which question is the
/// first and which is the last.
class AssessmentBankProgressHandler final : public AssessmentProgressHandler {
    void Begin() override;
    void CountPending();
    void Submit() override;
    std::optional<RequestMessage> ReportOfAnswers() const override { return {}; } // unsent questions are asked again
    void OnAccepted() override;
    void OnAnsweredBefore() override;
    int pendingQuestions = 0;
    bool isFirstQuestion = false;

    DESCRIBE(AssessmentBankProgressHandler, AssessmentProgressHandler)
};
