#pragma once
#include "engine/scene/object.h"

namespace engine {

/// The sun, which lights solids (solid.h). It shines along the z axis of its object. A scene without a Light gets a
/// plain one. Flat graphics need no light.
class Light final : public Component {
public:
    Colour _colour;
    float _strength = 0.45f;
    Colour _ambient{0.66f, 0.67f, 0.72f, 1}; // colour of the light that reaches all sides alike
    bool _casts = true;                      // whether solids throw shadows
    /// Shadows end at this distance from the camera. A scene that is smaller than this has shadows everywhere.
    float _reach = 60;

private:
    DESCRIBE(Light, Component, _colour, _strength, _ambient, _casts, _reach)
};

}
