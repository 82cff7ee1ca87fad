#pragma once
#include "engine/core.h"

namespace engine {
class Image;
}

// Small movements for the scenery of games. They stop while game time is stopped.

/// Makes the picture of its object appear or disappear gradually. When the object is shown for the first time,
/// FadeOut() is called automatically.
class FadeInFadeOut final : public Component {
public:
    void FadeOut() { Start(Fade({0})); }
    void FadeIn() { Start(Fade({1})); }
    void FadeInOut() { Start(Fade({1, 0})); }

    float FadeTime = 1; // in spite of the name, a larger value makes it fade faster

    static inline Ref<FadeInFadeOut> _fadeinout; // the component whose OnStart() ran last

private:
    void OnStart() override;
    Routine Fade(std::vector<float> goals);

    DESCRIBE(FadeInFadeOut, Component, FadeTime, FadeOut, FadeIn, FadeInOut)
};

enum class FloatingAxis { Vertical, Horizontal, None };
DESCRIBE_ENUM(FloatingAxis, Vertical, Horizontal, None)

/// Moves its object to and fro.
class Floater final : public Component {
public:
    using FLOATER = FloatingAxis;

private:
    void OnStart() override;
    void OnFrame() override;
    FLOATER _axis = FLOATER::None;
    float _floatStrength = 1; // the highest speed, in world units per frame
    float _delay = 0;
    bool _startEffect = false;

    DESCRIBE(Floater, Component, _axis, _floatStrength, _delay)
};

/// Blinks between two pictures, each for a second.
class SpriteSwapper final : public Component {
    void OnEnable() override;
    void OnDisable() override;
    void Swap();
    Ref<Image> _imageComponent;
    Picture _from;
    Picture _to;
    bool _showsFrom = false;
    Ref<Job> _swapping;

    DESCRIBE(SpriteSwapper, Component, _imageComponent, _from, _to)
};

/// Stretches its sprite over all that the main camera sees.
class scaler final : public Component {
    void OnStart() override;

    DESCRIBE(scaler, Component)
};
