#pragma once
#include "engine/scene/checks_itself.h"
#include "engine/scene/object.h"

namespace engine {

/// Belongs on a camera's object. Draws a sky in place of the plain background and, with perspective, haze in which far
/// things fade into that sky. Beyond `hazeUntil` nothing can be seen, so new pieces of an endless world can be added
/// there unnoticed.
class Sky final : public Component, public ChecksItself {
public:
    Colour _top{0.36f, 0.68f, 0.98f, 1};
    Colour _horizon{0.86f, 0.95f, 1, 1}; // also below it
    float _hazeFrom = 0;                 // distances from the camera
    float _hazeUntil = 0;                // 0: no haze

    /// How much of the view is lost with each unit beyond `hazeFrom`.
    float Thickness() const { return _hazeUntil > _hazeFrom ? 1 / (_hazeUntil - _hazeFrom) : 0; }
    void FindMistakes(std::vector<std::string>& mistakes) const override;

private:
    DESCRIBE(Sky, Component, _top, _horizon, _hazeFrom, _hazeUntil)
};

}
