#pragma once
#include "backend/records/assessments.h"
#include "content/activity/hud.h"
#include "engine/storage/text_map.h"

namespace assessment {

/// Describes one kind of assessment, such as the baseline assessment.
struct AssessmentKind {
    /// What happens to questions that the child answered in an earlier session. AreCounted: the child goes on with the
    /// first question that has no answer yet, and the header counts the others as done.
    enum class Answered { AreAskedAgain, AreLeftOut, AreCounted };

    AssessmentType _type;
    /// The kind of header. The header GENERIC has a button that plays recordings. If a question has a header of its
    /// own, the GENERIC header disappears during this question.
    HudType _hudType;
    LearningType _learningType;
    Answered _answered;

    static const AssessmentKind& Of(AssessmentType type); // for an unknown type, returns the formative kind
    /// Returns true if the child answers this type of question with a recording or a photo. Such a question has a
    /// header of its own.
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
