#pragma once
#include "engine/scene/object.h"

namespace engine {

/// The sun that lights solids. It shines along its object's z axis. A scene without one gets a plain light. Flat
/// graphics need none.
class Light final : public Component {
public:
    Colour _colour;
    float _strength = 0.45f;
    Colour _ambient{0.66f, 0.67f, 0.72f, 1}; // lights all sides alike
    bool _casts = true;                      // whether solids throw shadows
    float _reach = 60;                       // how far from the camera there are shadows

private:
    DESCRIBE(Light, Component, _colour, _strength, _ambient, _casts, _reach)
};

}
