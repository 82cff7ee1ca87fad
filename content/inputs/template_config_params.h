#pragma once
#include "backend/records/deliverables.h"
#include "core/vocabulary/enumerations.h"
#include <optional>

class TemplateCanvases;

/// The settings with which a host, such as the player or an assessment, loads an activity template.
struct TemplateConfigParams {
    /// Attempts that a child has on each page; after the last one, the right answer is shown and the activity goes on.
    int32_t allowedAttempts = 2;
    bool isCompletePreviously = false;
    /// The school's record of this item in a lesson or book; empty for other content.
    std::optional<BackendResponse::DeliverableContent> deliverableContentData;
    LearningType learningType{};
    Ref<TemplateCanvases> canvases; // the layers in which the template is placed; null if it opens over a film or book
    /// The assessment that this question belongs to; sent to the school with the child's recordings.
    std::string assessmentId;

    bool IsQuestionTxtAllowed() const;
    bool IsHeaderAllowed() const;
    bool IsBackgroundAllowed() const { return learningType == LearningType::ACTIVITY; }
    bool IsEndPopupAllowed() const { return learningType == LearningType::ACTIVITY; }
    bool IsFeedbackAllowed() const;
};
