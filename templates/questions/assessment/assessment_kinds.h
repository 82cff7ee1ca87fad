#pragma once
#include "backend/records/assessments.h"
#include "content/activity/hud.h"
#include "engine/storage/text_map.h"

namespace assessment {

/// What differs between the kinds of assessment.
struct AssessmentKind {
    enum class Answered { AreAskedAgain, AreLeftOut, AreCounted }; // questions of an earlier play

    AssessmentType _type;
    HudType _hudType; // the generic one can play recordings, and steps aside for a standalone question
    LearningType _learningType;
    Answered _answered;

    static const AssessmentKind& Of(AssessmentType type); // an unknown one is formative
    static bool IsStandaloneQuestion(ContentType type);   // records the child, under a header of its own

    bool Listens() const { return _hudType == HudType::GENERIC; }
    LearningType GetLearningType(ContentType question) const;
    std::shared_ptr<ProgressHudModel> GetHudModel(int questions) const;

    using Records = TextMap<BackendResponse::AssessmentQuestionsDto>;
    Records RemoteDataOf(const BackendResponse::AssessmentEntity& entity) const; // by the content that each plays
};

}
