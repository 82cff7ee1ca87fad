#pragma once
#include "backend/records/deliverables.h"
#include "content/play/play_outcome.h"
#include "content/progress/assessment.h"
#include "content/progress/school_post.h"
#include "core/vocabulary/content_play_info.h"
#include "core/vocabulary/error_type.h"

/// Sends the answers of one assessment to the school, and lets the assessment go on once they are accepted. It is a
/// component of the assessment's object.
class AssessmentProgressHandler : public Component {
public:
    using Deliverable = std::optional<BackendResponse::DeliverableDTO>;
    using PlayInfo = std::optional<ContentPlayInfo>;

    /// Adds the right handler if this object is an assessment; other content needs none.
    static void AttachProgressHandler(Deliverable deliverableDto, Object& playingObject, AssessmentType assessmentType,
                                      bool ignoreUpdate, PlayInfo contentPlayInfo);

protected:
    virtual void Begin() {}
    virtual void OnQuestionsProgressReceived() { SubmitProgress(); }
    virtual void Submit(); // posts the answers
    /// The report that Submit posts. The outbox stores it until the school has it. Returns none if unsent answers
    /// needn't be stored.
    virtual std::optional<RequestMessage> ReportOfAnswers() const;
    virtual void Complete() {}         // adds further data to the last answers, such as the lesson that they complete
    virtual void OnAccepted();         // the school has the answers, or they are safe in the outbox
    virtual void OnAnsweredBefore() {} // the school had the answer already
    void SubmitProgress();
    void OnProgressSubmitted(bool success, ErrorType errorType, int statusCode);
    void ReportPlay(std::string_view source, std::string_view type, GameplayProgress progress);

    Ref<IAssessment> _assessment;
    bool _finished = false; // the last question has been answered
    IAssessment::QuestionsProgress _questionsProgress;
    Deliverable _deliverableDto;
    PlayInfo _contentPlayInfo;
    SchoolPost _post;

private:
    void Attach(IAssessment& assessment);
    void GoOn();
    bool _isSentAgain = false; // because nobody answered

    DESCRIBE(AssessmentProgressHandler, Component)
};
