#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include <optional>

namespace color_master {

class CharacterController;

/// Helps a child in the very first run, until the first barrels stand in the way. A hand holds the arrow that leads to
/// the gate. Children let go of the arrow later than the hand does. So once the runner is in line with the gate, he
/// stays there for a moment, even if the child still holds the arrow.
class FirstRun final : public Component {
public:
    float Correct(float step); // takes the runner's sideways step for this frame, and returns the step to make instead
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
