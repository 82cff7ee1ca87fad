#include "templates/questions/assessment/assessment_kinds.h"
#include "core/extensions/collections.h"

namespace assessment {

using enum AssessmentKind::Answered;

static constexpr AssessmentKind Kinds[] = {
    {AssessmentType::FORMATIVE, HudType::PROGRESS_BASE, LearningType::FORMATIVE_ASSESSMENT, AreAskedAgain},
    {AssessmentType::BASE_LINE, HudType::GENERIC, LearningType::BASELINE_ASSESSMENT, AreLeftOut},
    {AssessmentType::SUMMATIVE_ASSESSMENT, HudType::GENERIC, LearningType::SUMMATIVE_ASSESSMENT, AreLeftOut},
    {AssessmentType::STANDALONE, HudType::None, LearningType::STANDALONE_ASSESSMENT, AreAskedAgain},
    {AssessmentType::ASSESSMENT_BANK, HudType::GENERIC, LearningType::AssessmentBank, AreCounted},
};

const AssessmentKind& AssessmentKind::Of(AssessmentType type)
{
    for (const AssessmentKind& kind : Kinds)
        if (kind._type == type)
            return kind;
    return Kinds[0];
}

bool AssessmentKind::IsStandaloneQuestion(ContentType type)
{
    return IsOneOf(type, ContentType::Reading, ContentType::ScanPhoto, ContentType::SpeakingTemplate);
}

LearningType AssessmentKind::GetLearningType(ContentType question) const
{
    return CanHaveRecordings() && IsStandaloneQuestion(question) ? LearningType::STANDALONE_ASSESSMENT : _learningType;
}

std::shared_ptr<ProgressHudModel> AssessmentKind::GetHudModel(int questions) const
{
    const auto model = CanHaveRecordings() ? std::make_shared<GenericHudModel>() : std::make_shared<ProgressHudModel>();
    model->maxValue = questions;
    return model;
}

AssessmentKind::Records AssessmentKind::RemoteDataOf(const BackendResponse::AssessmentEntity& entity) const
{
    const bool isBank = _type == AssessmentType::ASSESSMENT_BANK;
    Records records;
    for (const auto& record : isBank ? entity._questions : entity._assessmentQuestionResDtoCollection)
        records[isBank ? record._questionContentId : record._contentId] = record;
    return records;
}

}
