#pragma once
#include "engine/core.h"

namespace engine {
class CanvasGroup;
}

/// The curtain behind which a page is changed.
class FaderUtil final : public Component {
public:
    /// Dark after half of `duration`, then the callback, then light again.
    void PlayFadeEffect(float duration, Action callback);
    void Reset(); // open at once, without the callback

private:
    Routine Fade(float halfTime, Action callback);
    Ref<CanvasGroup> _panel;

    DESCRIBE(FaderUtil, Component, _panel, Reset)
};
