#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class CanvasGroup;
}

/// Darkens the screen for a moment, so that a page can be changed unseen.
class FaderUtil final : public Component {
public:
    /// Darkens the screen for half of `duration`, runs the callback, then brightens the screen again. If you call this
    /// again while the screen gets darker, both callbacks run together. If you call it while the screen gets brighter,
    /// the screen gets dark again.
    void PlayFadeEffect(float duration, Action callback);
    void Reset(); // ends the darkness at once, without running callbacks

private:
    Routine Fade(float halfTime);
    void StopFading();

    Needed<CanvasGroup> _panel;
    std::vector<Action> _waiting; // callbacks to run once the screen is dark

    DESCRIBE(FaderUtil, Component, _panel, Reset)
};
