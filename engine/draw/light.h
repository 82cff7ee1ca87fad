#pragma once
#include "engine/scene/object.h"

namespace engine {

/// The sun over solids: shines along its object's z axis. Without any, there is a plain one. Flat things need none.
class Light final : public Component {
public:
    Colour _colour;
    float _strength = 0.45f;
    Colour _ambient{0.66f, 0.67f, 0.72f, 1}; // reaches every side alike
    bool _casts = true;                      // shadows, from all solids that throw one
    float _reach = 60;                       // no shadows farther from the camera than this

private:
    DESCRIBE(Light, Component, _colour, _strength, _ambient, _casts, _reach)
};

}
