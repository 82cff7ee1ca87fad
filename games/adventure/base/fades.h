#pragma once
#include "engine/core.h"

namespace adventure {

/// Smooth fades of pictures, texts, groups and whole figures, to be started or awaited. They end with their target.
namespace FadeCurves {
Routine Fade(Ref<Object> target, float duration, float opacity);
Routine Fade(Ref<Object> target, float duration, Colour colour); // takes the colour at once, and fades to its opacity
}

/// Covers the whole screen.
class BlackScreenUI final : public Component {
public:
    static inline Ref<BlackScreenUI> instance;
    void Show(float time, Colour colour = {0, 0, 0, 1});
    void Hide(float time);

private:
    void OnStart() override;

    DESCRIBE(BlackScreenUI, Component)
};

/// The same as a picture of the scene.
class BlackScreenSprite final : public Component {
public:
    static inline Ref<BlackScreenSprite> instance;
    void Show(float time);
    void Hide(float time);

private:
    void OnStart() override;
    Colour _oriColor;

    DESCRIBE(BlackScreenSprite, Component)
};

}
