#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include <optional>

namespace color_master {

class CharacterController;

/// Helps in a child's very first run, until there are barrels in the way: a hand holds the arrow that leads to the
/// gate. A child lets go of the arrow later than the hand does. So a runner who is in line with the gate stays there
/// for a moment, even if the arrow is still held.
class FirstRun final : public Component {
public:
    float Correct(float step); // the sideways step for this frame
    void LetGo() { _restsUntil = 0; }
    int HeldSide() const; // -1 or 1 while one of the arrows is held, else 0

private:
    void OnFrame() override;
    std::optional<float> WayToGate() const;

    double _restsUntil = 0; // until then the runner stays in line with the gate
    Needed<CharacterController> _runner;
    Needed<Object> _hand, _arrows;

    DESCRIBE(FirstRun, Component, _runner, _hand, _arrows)
};

}
