#pragma once
#include "backend/records/assessments.h"
#include "backend/records/deliverables.h"

/// Chooses the enrichment after a lesson: extra exercises, which depend on how the lesson's assessment went.
struct EnEUtility {
    using Level = BackendResponse::Level;
    using Contents = std::vector<BackendResponse::LevelContents>;

    // These two belong to the lesson that was opened last. The screen with the lesson's items sets them.
    static inline std::string _deliverableId;
    static inline std::optional<BackendResponse::LessonAssociatedEnE> _lessonAssociatedEnE;

    /// Returns the percentage of right answers. -1 if the assessment wasn't played on this device.
    static float GetAssessmentScore();
    static void SetAssessmentScore(float score);
    static void UpdateAssessmentScores(const std::vector<BackendResponse::AssessmentQuestionsProgressEntity>& answers);

    /// The exercises for this child, in the order in which they are played.
    static Contents GetEnEContentsAAccordingToScore();
    static BackendResponse::EnEProgressDTO GetEnEObject(std::string_view contentId);

    static inline int level = 0; // the id of the level that GetEnEContentsAAccordingToScore() chose last
};
