#pragma once
#include "backend/records/assessments.h"
#include "backend/records/deliverables.h"

/// The enrichment after a lesson: which exercises the child gets depends on how the lesson's assessment went.
struct EnEUtility {
    using Level = BackendResponse::Level;
    using Contents = std::vector<BackendResponse::LevelContents>;

    // Set by the lesson's path, whenever it shows another lesson.
    static inline std::string _deliverableId;
    static inline std::optional<BackendResponse::LessonAssociatedEnE> _lessonAssociatedEnE;

    /// Percent of right answers; -1 if the assessment wasn't played on this device.
    static float GetAssessmentScore();
    static void SetAssessmentScore(float score);
    static void UpdateAssessmentScores(const std::vector<BackendResponse::AssessmentQuestionsProgressEntity>& answers);

    static Contents GetEnEContentsAAccordingToScore(); // in playing order
    static BackendResponse::EnEProgressDTO GetEnEObject(std::string_view contentId);

    static inline int level = 0; // id of the level whose contents were last asked for
};
