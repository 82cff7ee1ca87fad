#pragma once
#include "backend/records/deliverables.h"
#include "core/vocabulary/enumerations.h"
#include <optional>

class TemplateCanvases;

/// How an activity template is to be played; given with the content when it is loaded.
struct TemplateConfigParams {
    int32_t allowedAttempts = 2; // on each page; if the last one is wrong, the right answer is shown and play goes on
    bool isCompletePreviously = false;
    std::optional<BackendResponse::DeliverableContent> deliverableContentData; // the item of a lesson or book
    LearningType learningType{};
    Ref<TemplateCanvases> canvases; // the layers to place the template in; null if it opens over a film or book
    std::string assessmentId;       // of the surrounding assessment; sent with the child's recordings

    bool IsQuestionTxtAllowed() const;
    bool IsHeaderAllowed() const;
    bool IsBackgroundAllowed() const { return learningType == LearningType::ACTIVITY; }
    bool IsEndPopupAllowed() const { return learningType == LearningType::ACTIVITY; }
    bool IsFeedbackAllowed() const;
};
