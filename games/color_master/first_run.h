#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include <optional>

namespace color_master {

class CharacterController;

/// Helps a child in the very first run, on the pieces of the road that have no barrels to avoid. A hand presses the
/// arrow button that leads to the gate, the only wall that the runner can pass through.
///
/// Once the runner is in front of the gate, holding the arrow has no effect for a moment. Otherwise a child who lets go
/// a little late would miss the gate.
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
