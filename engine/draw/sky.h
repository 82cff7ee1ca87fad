#pragma once
#include "engine/scene/checks_itself.h"
#include "engine/scene/object.h"

namespace engine {

/// Draws a sky in place of a camera's plain background. Put it on the camera's object. If the camera has perspective,
/// there can also be haze, in which far things fade into the sky. Nothing can be seen beyond the distance `hazeUntil`,
/// so an endless game can add new pieces of its world there unnoticed.
class Sky final : public Component, public ChecksItself {
public:
    Colour _top{0.36f, 0.68f, 0.98f, 1};
    Colour _horizon{0.86f, 0.95f, 1, 1}; // at the horizon and below it
    float _hazeFrom = 0;                 // where the haze begins, as a distance from the camera
    float _hazeUntil = 0;                // where it hides everything; 0: no haze

    /// Returns how much haze each unit of distance adds. The haze grows from 0 (clear) at `hazeFrom` to 1 (nothing can
    /// be seen) at `hazeUntil`.
    float Thickness() const { return _hazeUntil > _hazeFrom ? 1 / (_hazeUntil - _hazeFrom) : 0; }
    void FindMistakes(std::vector<std::string>& mistakes) const override;

private:
    DESCRIBE(Sky, Component, _top, _horizon, _hazeFrom, _hazeUntil)
};

}
