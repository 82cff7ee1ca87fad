#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class CanvasGroup;
}

/// Darkens the screen for a moment, so that a page can be changed unseen.
class FaderUtil final : public Component {
public:
    /// Darkens for half of `duration`, runs the callback, then brightens again. If called again while it darkens, it
    /// runs both callbacks together. If called while it brightens, it darkens again from there.
    void PlayFadeEffect(float duration, Action callback);
    void Reset(); // clears the screen at once, without running callbacks

private:
    Routine Fade(float halfTime);
    void StopFading();

    Needed<CanvasGroup> _panel;
    std::vector<Action> _waiting; // callbacks to run once it is dark

    DESCRIBE(FaderUtil, Component, _panel, Reset)
};
