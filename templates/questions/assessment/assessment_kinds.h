#pragma once
#include "backend/records/assessments.h"
#include "content/activity/hud.h"
#include "engine/storage/text_map.h"

namespace assessment {

/// Describes one kind of assessment, such as the baseline assessment.
struct AssessmentKind {
    /// What happens to the questions that the child answered in an earlier session.
    enum class Answered {
        AreAskedAgain,
        AreLeftOut, // they are removed from the list of questions
        AreCounted  // they stay in the list and count as done: the child goes on with the question after them
    };

    AssessmentType _type;
    /// The header of the assessment. The GENERIC header has a player for recordings, such as a story that the child has
    /// to hear before answering.
    HudType _hudType;
    LearningType _learningType;
    Answered _answered;

    static const AssessmentKind& Of(AssessmentType type); // for an unknown type, returns the FORMATIVE kind
    /// Returns true if this type of question can show its own header in place of the assessment's header. The child
    /// answers such questions by reading aloud, speaking or taking a photo. Any assessment can have such questions, not
    /// only AssessmentType::STANDALONE.
    static bool IsStandaloneQuestion(ContentType type);

    /// Returns true if a question can have a recording to which the child listens.
    bool CanHaveRecordings() const { return _hudType == HudType::GENERIC; }
    LearningType GetLearningType(ContentType question) const;
    std::shared_ptr<ProgressHudModel> GetHudModel(int questions) const;

    using Records = TextMap<BackendResponse::AssessmentQuestionsDto>;
    /// Returns the school's records of the questions. The keys are the questions' content ids.
    Records RemoteDataOf(const BackendResponse::AssessmentEntity& entity) const;
};

}
