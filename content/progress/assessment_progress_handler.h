#pragma once
#include "backend/records/deliverables.h"
#include "content/play/play_outcome.h"
#include "content/progress/assessment.h"
#include "content/progress/school_post.h"
#include "core/vocabulary/content_play_info.h"
#include "core/vocabulary/error_type.h"

/// Sends the answers of an assessment to the school, then lets the assessment go on. This component is on the
/// assessment's object.
class AssessmentProgressHandler : public Component {
public:
    using Deliverable = std::optional<BackendResponse::DeliverableDTO>;
    using PlayInfo = std::optional<ContentPlayInfo>;

    /// If `playingObject` is an assessment, adds the right handler to it. Does nothing for other content.
    static void AttachProgressHandler(Deliverable deliverableDto, Object& playingObject, AssessmentType assessmentType,
                                      bool ignoreUpdate, PlayInfo contentPlayInfo);

protected:
    virtual void Begin() {}
    virtual void OnQuestionsProgressReceived() { SubmitProgress(); }
    virtual void Submit(); // sends the answers
    /// Returns the answers as a message, which the outbox stores until the school has accepted the answers. Returns
    /// nothing if the answers aren't to be stored. Submit() sends them in either case.
    virtual std::optional<RequestMessage> ReportOfAnswers() const;
    virtual void Complete() {}         // called before the answers are sent, to add any missing data to them
    virtual void OnHandedIn();         // called when the school has the answers, or will get them from the outbox
    virtual void OnAnsweredBefore() {} // called if the school refuses an answer, as the question already has one
    void SubmitProgress();
    void OnProgressSubmitted(bool success, ErrorType errorType, int statusCode);
    void ReportPlay(std::string_view source, std::string_view type, GameplayProgress progress);

    Ref<IAssessment> _assessment;
    bool _finished = false; // true once the last question has been answered
    IAssessment::QuestionsProgress _questionsProgress;
    Deliverable _deliverableDto;
    PlayInfo _contentPlayInfo;
    SchoolPost _post;

private:
    void Attach(IAssessment& assessment);
    void GoOn();
    bool _isSentAgain = false; // true if the answers are sent again because the school didn't reply

    DESCRIBE(AssessmentProgressHandler, Component)
};
