#pragma once
#include "core/vocabulary/spoken_texts.h"
#include "engine/scene/needed.h"
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Graphic;
}
class RtlText;

/// A popup that shows and says the feedback for an answer, then closes itself and calls `callback`, so that the
/// activity can go on:
///
///     UIManager::LoadUI<FeedbackUIForContent>(true).ShowTextFeedback(feedback, [this] { NextPage(); }, false);
class FeedbackUIForContent final : public ShrinkingPopup {
public:
    /// If the feedback has no text, the popup is invisible and only plays the feedback's sound.
    void ShowTextFeedback(const ActivityFeedback* activityFeedback, Action callback, bool touchAllowed);
    /// Shows `feedbackObject` in place of the plain panel.
    void ShowCustomUIFeedback(const ActivityFeedback* activityFeedback, Object& feedbackObject, Action callback);

private:
    void ShowAndSay(const ActivityFeedback* activityFeedback, Action callback);
    Routine Say(std::string voice, Action then);

    Needed<RtlText> _title;
    Needed<Graphic> _background; // covers the whole screen
    Needed<Object> _popup;

    DESCRIBE(FeedbackUIForContent, ShrinkingPopup, _title, _background, _popup)
};
