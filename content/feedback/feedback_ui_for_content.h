#pragma once
#include "core/vocabulary/spoken_texts.h"
#include "engine/scene/needed.h"
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Graphic;
}
class RtlText;

/// Shows and says what the child should hear about an answer, then closes itself and lets the activity go on:
///
///     UIManager::LoadUI<FeedbackUIForContent>(true).ShowTextFeedback(feedback, [this] { NextPage(); }, false);
class FeedbackUIForContent final : public ShrinkingPopup {
public:
    /// Without a text, only the sound plays and the activity stays visible.
    void ShowTextFeedback(const ActivityFeedback* activityFeedback, Action callback, bool touchAllowed);
    /// Shows an object of the activity in place of the plain panel.
    void ShowCustomUIFeedback(const ActivityFeedback* activityFeedback, Object& feedbackObject, Action callback);

private:
    void ShowAndSay(const ActivityFeedback* activityFeedback, Action callback);
    Routine Say(std::string voice, Action then);

    Needed<RtlText> _title;
    Needed<Graphic> _background; // over the whole screen
    Needed<Object> _popup;

    DESCRIBE(FeedbackUIForContent, ShrinkingPopup, _title, _background, _popup)
};
