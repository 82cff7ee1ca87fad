#pragma once
#include "backend/records/deliverables.h"
#include "core/vocabulary/enumerations.h"
#include <optional>

class TemplateCanvases;

/// The settings with which a template is loaded. They say, for example, whether the template is played by itself or as
/// a question of an assessment.
struct TemplateConfigParams {
    /// Attempts that a child has on each page; after the last one, the right answer is shown and the activity goes on.
    int32_t allowedAttempts = 2;
    bool isCompletePreviously = false;
    /// The school's record of the content that is played. Empty if this content isn't part of a lesson or book.
    std::optional<BackendResponse::DeliverableContent> deliverableContentData;
    LearningType learningType{};
    Ref<TemplateCanvases> canvases; // the layers in which the template is placed; null if it opens over a film or book
    /// The id of the assessment, if the template plays one of its questions. Sent to the school with the child's
    /// recordings.
    std::string assessmentId;

    bool IsQuestionTxtAllowed() const;
    bool IsHeaderAllowed() const;
    bool IsBackgroundAllowed() const { return learningType == LearningType::ACTIVITY; }
    bool IsEndPopupAllowed() const { return learningType == LearningType::ACTIVITY; }
    bool IsFeedbackAllowed() const;
};
