#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

/// Makes the thing grow by the factor `by` and shrink back, as often as `times` says. -1: for ever; 0: stops it.
void Pulse(Object& thing, float by, float seconds, int times);

/// Lets a scene answer a touch with a movement. In its JSON: "down": "Jolts.Punch".
class Jolts final : public Component {
public:
    void Punch() { Tween::Punch(Owner()); }
    void Shake() { Tween::Shake(Owner()); }

private:
    DESCRIBE(Jolts, Component, Punch, Shake)
};
