#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

/// Grows and shrinks again so many times; -1: for ever; 0 stops that.
void Pulse(Object& thing, float by, float seconds, int times);

/// Lets a scene answer a touch with a movement: "down": "Jolts.Punch".
class Jolts final : public Component {
public:
    void Punch() { Tween::Punch(Owner()); }
    void Shake() { Tween::Shake(Owner()); }

private:
    DESCRIBE(Jolts, Component, Punch, Shake)
};
