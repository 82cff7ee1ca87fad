#pragma once
#include "content/progress/content_play_progress_handler.h"
#include "content/progress/school_post.h"
#include "shell/screens/scene_loaders.h"

// What each kind of content reports when it ends. If a comment names no report, there is none, and the child just goes
// back.

// ---- lessons and guided-reading books, item by item ----

/// The school hears when the lesson was begun and when the item is done.
class LessonProgressUpdateHandler : public ContentPlayProgressHandler {
protected:
    virtual void PostDeliverableStarted();
    virtual void PostLessonProgress();

private:
    std::optional<AssessmentReport> ReportOfAssessment() const override;
    void OnPlayStarted() override { PostDeliverableStarted(); }
    void OnFailure(ErrorType error) override; // reports the lesson as begun all the same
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

/// For items that were done before.
class LessonProgressIgnoreHandler : public ContentPlayProgressHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;

    DESCRIBE(LessonProgressIgnoreHandler, ContentPlayProgressHandler)
};
class GRContentProgressIgnoreHandler final : public LessonProgressIgnoreHandler {
    DESCRIBE(GRContentProgressIgnoreHandler, LessonProgressIgnoreHandler)
};

// ---- deliverables that are one content ----

/// The school hears when it was begun, left and done.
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

// ---- assessments, which report their answers themselves ----

/// The assessment before the first lesson; after it, sign-in goes on.
class BaselinePlayProgressHandler final : public ContentPlayProgressHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;
    void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters) override;

    DESCRIBE(BaselinePlayProgressHandler, ContentPlayProgressHandler)
};
/// The summative assessment, at the end of a term.
class SAPlayProgressHandler final : public ContentPlayProgressHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;

    DESCRIBE(SAPlayProgressHandler, ContentPlayProgressHandler)
};
class AssessmentBankPlayProgressHandler final : public ContentPlayProgressHandler {
    std::optional<AssessmentReport> ReportOfAssessment() const override;

    DESCRIBE(AssessmentBankPlayProgressHandler, ContentPlayProgressHandler)
};

// ---- what wasn't assigned ----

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

/// A listening item on its own, for content makers.
class ListeningTemplateContentProgressHandler final : public ContentPlayProgressHandler {
    void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters) override;
    std::unique_ptr<ISceneLoader> GetScene() const override;

    DESCRIBE(ListeningTemplateContentProgressHandler, ContentPlayProgressHandler)
};

/// Games report coins, level and the minutes played. All this is kept for the school while the child still plays.
class MiniGamePlayProgressHandler final : public ContentPlayProgressHandler {
public:
    static GamePlayParams WithUnheard(GamePlayParams start); // adds results that the school doesn't know yet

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
    GamePlayParams _sitting; // the best results so far
    Ref<Job> _keeping, _resting;
    double _roseAt = 0; // when the results last improved
    SchoolPost _post;

    DESCRIBE(MiniGamePlayProgressHandler, ContentPlayProgressHandler)
};
