#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

/// Makes the thing grow by the factor `by` and shrink back. `times` says how often; -1 means without end.
/// Stops all earlier tweens of the thing. To end a pulse, call this function with 0 as `times`.
void Pulse(Object& thing, float by, float seconds, int times);

/// Moves its object a little when the child touches it. Write this into the scene's JSON: "down": "Jolts.Punch".
class Jolts final : public Component {
public:
    void Punch() { Tween::Punch(Owner()); }
    void Shake() { Tween::Shake(Owner()); }

private:
    DESCRIBE(Jolts, Component, Punch, Shake)
};
