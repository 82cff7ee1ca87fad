#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class CanvasGroup;
}

/// Darkens the screen for a moment, so that a page can be changed unseen.
class FaderUtil final : public Component {
public:
    /// Makes the screen dark, runs the callback, and makes the screen bright again. Each of the two changes takes half
    /// of `duration`.
    ///
    /// If you call this again before the screen is dark, both callbacks run when it is dark. If the screen is already
    /// getting brighter, it gets dark again for the new callback.
    void PlayFadeEffect(float duration, Action callback);
    void Reset(); // ends the darkness at once, without running callbacks

private:
    Routine Fade(float halfTime);
    void StopFading();

    Needed<CanvasGroup> _panel;
    std::vector<Action> _waiting; // callbacks to run once the screen is dark

    DESCRIBE(FaderUtil, Component, _panel, Reset)
};
