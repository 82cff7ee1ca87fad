#pragma once
#include "backend/records/deliverables.h"
#include "core/vocabulary/enumerations.h"
#include <optional>

class TemplateCanvases;

/// How an activity template is to be played; given with the content when it is loaded.
struct TemplateConfigParams {
    int32_t allowedAttempts = 2; // with so many answers on a page, a wrong one shows the right one and goes on
    bool isCompletePreviously = false;
    std::optional<BackendResponse::DeliverableContent> deliverableContentData; // the item of a lesson or book
    LearningType learningType{};
    Ref<TemplateCanvases> canvases; // an embedded template draws on its host's
    std::string assessmentId;       // of the assessment around it; goes with what the child records

    bool IsQuestionTxtAllowed() const;
    bool IsHeaderAllowed() const;
    bool IsBackgroundAllowed() const { return learningType == LearningType::ACTIVITY; }
    bool IsEndPopupAllowed() const { return learningType == LearningType::ACTIVITY; }
    bool IsFeedbackAllowed() const;
};
