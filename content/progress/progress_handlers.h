#pragma once
#include "content/progress/content_play_progress_handler.h"
#include "content/progress/school_post.h"
#include "shell/screens/scene_loaders.h"

// Each kind of content has its own handler class. If a handler tells the school anything, the comment on its class or
// base class says what.

// ---- items of lessons and of guided-reading books ----

/// Tells the school when the child begins the lesson, and when the item is done.
class LessonProgressUpdateHandler : public ContentPlayProgressHandler {
protected:
    virtual void PostDeliverableStarted();
    virtual void PostLessonProgress();

private:
    std::optional<AssessmentReport> ReportOfAssessment() const override;
    void OnPlayStarted() override { PostDeliverableStarted(); }
    /// Tells the school that the child has begun the lesson, although this item can't be played. Otherwise the school
    /// might wait for this lesson for ever, and never show the lessons after it.
    void OnFailure(ErrorType error) override;
    std::optional<RequestMessage> ReportOfResult() const override;
    void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters) override;
    void OnPostLessonProgressResponse(bool success, ErrorType errorType, int statusCode);
    SchoolPost _post;

    DESCRIBE(LessonProgressUpdateHandler, ContentPlayProgressHandler)
};
class GRContentProgressHandler final : public LessonProgressUpdateHandler {
    void PostDeliverableStarted() override;
    void PostLessonProgress() override;
    std::optional<RequestMessage> ReportOfResult() const override;

    DESCRIBE(GRContentProgressHandler, LessonProgressUpdateHandler)
};

/// For items that the child has done before.
class LessonProgressIgnoreHandler : public ContentPlayProgressHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;

    DESCRIBE(LessonProgressIgnoreHandler, ContentPlayProgressHandler)
};
class GRContentProgressIgnoreHandler final : public LessonProgressIgnoreHandler {
    DESCRIBE(GRContentProgressIgnoreHandler, LessonProgressIgnoreHandler)
};

// ---- assigned work that is a single content ----

/// Tells the school when the child begins, leaves and finishes the content.
class DeliverableProgressUpdateHandler final : public ContentPlayProgressHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;
    void OnPlayStarted() override;
    std::optional<RequestMessage> ReportOfResult() const override;
    void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters) override;
    void OnPosted(bool success, ErrorType errorType);
    SchoolPost _post;

    DESCRIBE(DeliverableProgressUpdateHandler, ContentPlayProgressHandler)
};
class DeliverableProgressIgnoreHandler final : public ContentPlayProgressHandler {
    DESCRIBE(DeliverableProgressIgnoreHandler, ContentPlayProgressHandler)
};

// ---- assessments; the child's answers are sent by the handlers in assessment_kinds.h ----

/// For the assessment before the first lesson. The child takes it while signing in. Afterwards the sign-in goes on.
class BaselinePlayProgressHandler final : public ContentPlayProgressHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;
    void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters) override;

    DESCRIBE(BaselinePlayProgressHandler, ContentPlayProgressHandler)
};
/// For the assessment at the end of a term.
class SAPlayProgressHandler final : public ContentPlayProgressHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;

    DESCRIBE(SAPlayProgressHandler, ContentPlayProgressHandler)
};
class AssessmentBankPlayProgressHandler final : public ContentPlayProgressHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;

    DESCRIBE(AssessmentBankPlayProgressHandler, ContentPlayProgressHandler)
};

// ---- content that wasn't assigned ----

/// For free play and the archive.
class ArchiveProgressIgnoreHandler : public ContentPlayProgressHandler {
protected:
    std::unique_ptr<ISceneLoader> GetScene() const override;
    void OnFailure(ErrorType error) override;

    DESCRIBE(ArchiveProgressIgnoreHandler, ContentPlayProgressHandler)
};

/// For content that content makers try out.
class TesterProgressIgnoreHandler final : public ArchiveProgressIgnoreHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;
    std::unique_ptr<ISceneLoader> GetScene() const override;
    void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters) override;

    DESCRIBE(TesterProgressIgnoreHandler, ArchiveProgressIgnoreHandler)
};

/// For a listening exercise that content makers try out.
class ListeningTemplateContentProgressHandler final : public ContentPlayProgressHandler {
    void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters) override;
    std::unique_ptr<ISceneLoader> GetScene() const override;

    DESCRIBE(ListeningTemplateContentProgressHandler, ContentPlayProgressHandler)
};

/// Tells the school the coins, the level and the minutes played. The outbox stores these results while the child still
/// plays, so they aren't lost if the app ends.
class MiniGamePlayProgressHandler final : public ContentPlayProgressHandler {
public:
    /// `start` has the coins and the level with which a game begins, as the school knows them. The outbox may contain
    /// better results that the school hasn't received yet. This function returns `start` with these better results.
    static GamePlayParams WithUnheard(GamePlayParams start);

private:
    void OnPlayStarted() override;
    std::optional<RequestMessage> ReportOfResult() const override;
    void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters) override;
    void OnFailure(ErrorType error) override;
    void OnPause() override;
    void OnDisable() override;
    Routine KeepOn();
    Routine KeepAtRest();
    void KeepLast();
    void Keep();

    int64_t _child = 0;
    GamePlayParams _sitting; // the best results in this play so far
    Ref<Job> _keeping, _resting;
    double _roseAt = 0; // when the results last improved
    SchoolPost _post;

    DESCRIBE(MiniGamePlayProgressHandler, ContentPlayProgressHandler)
};
