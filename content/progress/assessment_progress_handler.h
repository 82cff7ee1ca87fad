#pragma once
#include "backend/records/deliverables.h"
#include "content/play/play_outcome.h"
#include "content/progress/assessment.h"
#include "content/progress/school_post.h"
#include "core/vocabulary/content_play_info.h"
#include "core/vocabulary/error_type.h"

/// Sends the answers of one assessment to the school and lets it go on once they are accepted. Sits on the assessment's
/// object.
class AssessmentProgressHandler : public Component {
public:
    using Deliverable = std::optional<BackendResponse::DeliverableDTO>;
    using PlayInfo = std::optional<ContentPlayInfo>;

    /// To the assessment on this object; any other content needs none.
    static void AttachProgressHandler(Deliverable deliverableDto, Object& playingObject, AssessmentType assessmentType,
                                      bool ignoreUpdate, PlayInfo contentPlayInfo);

protected:
    virtual void Begin() {}
    virtual void OnQuestionsProgressReceived() { SubmitProgress(); }
    virtual void Submit(); // what is posted
    /// The same, for the outbox. None: an answer only counts once it is sent.
    virtual std::optional<RequestMessage> ReportOfAnswers() const;
    virtual void Complete() {}         // what the last answers say beside themselves
    virtual void OnAccepted();         // the school has it now, or it is safe while the school is silent
    virtual void OnAnsweredBefore() {} // the school had it already
    void SubmitProgress();
    void OnProgressSubmitted(bool success, ErrorType errorType, int statusCode);
    void ReportPlay(std::string_view source, std::string_view type, GameplayProgress progress);

    Ref<IAssessment> _assessment;
    bool _finished = false; // with the last answer
    IAssessment::QuestionsProgress _questionsProgress;
    Deliverable _deliverableDto;
    PlayInfo _contentPlayInfo;
    SchoolPost _post;

private:
    void Attach(IAssessment& assessment);
    void GoOn();
    bool _isSentAgain = false; // as nobody answered

    DESCRIBE(AssessmentProgressHandler, Component)
};
