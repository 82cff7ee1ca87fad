#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class CanvasGroup;
}

/// The curtain behind which a page is changed.
class FaderUtil final : public Component {
public:
    /// Dark after half of `duration`, then the callback, then light again. Who asks while it is getting dark is called
    /// together with the first; who asks later finds it as dark as it is.
    void PlayFadeEffect(float duration, Action callback);
    void Reset(); // open at once, without the callbacks

private:
    Routine Fade(float halfTime);
    void StopFading();

    Needed<CanvasGroup> _panel;
    std::vector<Action> _waiting; // for the dark

    DESCRIBE(FaderUtil, Component, _panel, Reset)
};
