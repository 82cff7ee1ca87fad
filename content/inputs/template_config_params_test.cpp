#include "content/inputs/template_config_params.h"
#include <gtest/gtest.h>

using enum LearningType;

TEST(TemplateConfigParams, ThePartsShownDependOnHowAnActivityIsPlayed)
{
    const struct {
        LearningType type;
        bool question, header, background, endPopup, feedback;
    } cases[] = {
        {ACTIVITY, true, true, true, true, true},
        {DEPRECATED_TYPE, false, false, false, false, true},
        {EMBEDDED_ACTIVITY, true, false, false, false, true},
        {BASELINE_ASSESSMENT, true, false, false, false, false},
        {FORMATIVE_ASSESSMENT, false, false, false, false, true},
        {SUMMATIVE_ASSESSMENT, true, false, false, false, false},
        {STANDALONE_ASSESSMENT, true, true, false, false, true},
        {AssessmentBank, false, false, false, false, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(int(c.type));
        TemplateConfigParams settings;
        settings.learningType = c.type;
        EXPECT_EQ(settings.IsQuestionTxtAllowed(), c.question);
        EXPECT_EQ(settings.IsHeaderAllowed(), c.header);
        EXPECT_EQ(settings.IsBackgroundAllowed(), c.background);
        EXPECT_EQ(settings.IsEndPopupAllowed(), c.endPopup);
        EXPECT_EQ(settings.IsFeedbackAllowed(), c.feedback);
    }
}
