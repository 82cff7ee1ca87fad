#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

/// Lets the thing grow by the factor `by` and shrink back, as often as `times` says. With -1 it never stops, and with 0
/// it stops at once.
void Pulse(Object& thing, float by, float seconds, int times);

/// Moves its object a little when the child touches it. Write this into the scene's JSON: "down": "Jolts.Punch".
class Jolts final : public Component {
public:
    void Punch() { Tween::Punch(Owner()); }
    void Shake() { Tween::Shake(Owner()); }

private:
    DESCRIBE(Jolts, Component, Punch, Shake)
};
