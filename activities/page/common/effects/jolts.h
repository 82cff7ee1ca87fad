#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

/// Lets a scene answer a touch with a movement: "down": "Jolts.Punch".
class Jolts final : public Component {
public:
    void Punch() { Tween::Punch(Owner()); }
    void Shake() { Tween::Shake(Owner()); }

private:
    DESCRIBE(Jolts, Component, Punch, Shake)
};
