#pragma once
#include "backend/records/assessments.h"
#include "content/activity/hud.h"
#include "engine/storage/text_map.h"

namespace assessment {

/// What differs between the kinds of assessment.
struct AssessmentKind {
    enum class Answered { AreAskedAgain, AreLeftOut, AreCounted }; // what happens to questions answered before

    AssessmentType _type;
    /// The kind of header. GENERIC has a button that plays recordings, and hides while a question shows its own header.
    HudType _hudType;
    LearningType _learningType;
    Answered _answered;

    static const AssessmentKind& Of(AssessmentType type); // an unknown type counts as formative
    /// True if the answer is a recording or a photo. Such a question has a header of its own.
    static bool IsStandaloneQuestion(ContentType type);

    bool CanHaveRecordings() const
    {
        return _hudType == HudType::GENERIC;
    } // true if questions may have a recording to listen to
    LearningType GetLearningType(ContentType question) const;
    std::shared_ptr<ProgressHudModel> GetHudModel(int questions) const;

    using Records = TextMap<BackendResponse::AssessmentQuestionsDto>;
    Records RemoteDataOf(const BackendResponse::AssessmentEntity& entity) const; // keyed by the questions' content ids
};

}
