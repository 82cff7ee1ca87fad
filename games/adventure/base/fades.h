#pragma once
#include "engine/core.h"

namespace adventure {

/// These routines fade an object smoothly. Its child objects usually fade, too: see engine/motion/looks.h. You can
/// start the routines or await them. They end early if the object is destroyed.
namespace FadeCurves {
Routine Fade(Ref<Object> target, float duration, float opacity);
Routine Fade(Ref<Object> target, float duration, Colour colour); // sets the colour at once, and fades only the opacity
}

/// Fades the whole screen to black or another colour, and back.
class BlackScreenUI final : public Component {
public:
    static inline Ref<BlackScreenUI> instance;
    void Show(float time, Colour colour = {0, 0, 0, 1});
    void Hide(float time);

private:
    void OnStart() override;

    DESCRIBE(BlackScreenUI, Component)
};

/// Like BlackScreenUI, but covers the screen with a sprite of the scene.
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
