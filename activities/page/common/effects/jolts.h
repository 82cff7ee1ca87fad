#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

/// Makes the thing grow by the factor `by` and shrink back. `times` says how often; -1 means without end.
/// Stops all earlier tweens of the thing. To end a pulse, call this function with 0 as `times`.
void Pulse(Object& thing, float by, float seconds, int times);

/// Makes its object pulse or tremble for a moment. To do this whenever the child touches the object, write into the
/// object's JSON: "Jolts": {}, "PointerEvents": { "down": "Jolts.Punch" }
class Jolts final : public Component {
public:
    void Punch() { Tween::Punch(Owner()); }
    void Shake() { Tween::Shake(Owner()); }

private:
    DESCRIBE(Jolts, Component, Punch, Shake)
};
