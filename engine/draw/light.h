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
    float _reach = 60;                       // farther from the camera than this, there are no shadows

private:
    DESCRIBE(Light, Component, _colour, _strength, _ambient, _casts, _reach)
};

}
