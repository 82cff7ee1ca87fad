#pragma once
#include "backend/records/assessments.h"
#include "content/activity/hud.h"
#include "engine/storage/text_map.h"

namespace assessment {

/// What differs between the kinds of assessment.
struct AssessmentKind {
    enum class Answered { AreAskedAgain, AreLeftOut, AreCounted }; // what happens to questions answered before

    AssessmentType _type;
    HudType _hudType; // GENERIC can play recordings, and makes way for the header of a standalone question
    LearningType _learningType;
    Answered _answered;

    static const AssessmentKind& Of(AssessmentType type); // an unknown type counts as formative
    static bool IsStandaloneQuestion(ContentType type); // true if it records the child; it then has a header of its own

    bool Listens() const { return _hudType == HudType::GENERIC; }
    LearningType GetLearningType(ContentType question) const;
    std::shared_ptr<ProgressHudModel> GetHudModel(int questions) const;

    using Records = TextMap<BackendResponse::AssessmentQuestionsDto>;
    Records RemoteDataOf(const BackendResponse::AssessmentEntity& entity) const; // keyed by the questions' content ids
};

}
