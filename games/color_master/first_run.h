#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include <optional>

namespace color_master {

class CharacterController;

/// Beside the runner, in the first run of all and until there are barrels in the way: a hand holds the arrow that leads
/// to the right wall. A child lets go later than the hand does; the runner stops there by itself.
class FirstRun final : public Component {
public:
    float Correct(float step); // to the side, in this frame
    void LetGo() { _restsUntil = 0; }
    int HeldSide() const; // -1 or 1, as one of the arrows is held; else 0

private:
    void OnFrame() override;
    std::optional<float> WayToGate() const;

    double _restsUntil = 0; // beside the right wall
    Needed<CharacterController> _runner;
    Needed<Object> _hand, _arrows;

    DESCRIBE(FirstRun, Component, _runner, _hand, _arrows)
};

}
