#include "content/inputs/template_config_params.h"

using enum LearningType;

bool TemplateConfigParams::IsQuestionTxtAllowed() const
{
    return learningType != DEPRECATED_TYPE && learningType != FORMATIVE_ASSESSMENT && learningType != AssessmentBank;
}

bool TemplateConfigParams::IsHeaderAllowed() const
{
    return learningType == ACTIVITY || learningType == STANDALONE_ASSESSMENT;
}

bool TemplateConfigParams::IsFeedbackAllowed() const
{
    return learningType != BASELINE_ASSESSMENT && learningType != SUMMATIVE_ASSESSMENT;
}
