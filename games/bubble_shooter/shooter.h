#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include <optional>

namespace bubble_shooter {

/// Aims with a line of dots while a finger is above the launcher. Buttons on top of it get their presses first.
class Shooter final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    void SetUp(float wall, Colour colour); // wall: how far a bubble's middle can go to each side
    void ApplySuperAim(bool isOn);
    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

    Event<Point> _released; // raised when the finger lifts, with the direction of the shot

private:
    void ShowDots();

    Needed<Object> _dots, DotPrefab; // _dots is at the launcher
    float MaxAngle = 12, DotGap = 64;
    int DefaultMaxDots = 9, SuperAimMaxDots = 17;
    float _wall = 0;
    std::optional<int> _finger;
    std::optional<Point> _direction;

    DESCRIBE(Shooter, Component, _dots, DotPrefab, MaxAngle, DotGap, DefaultMaxDots, SuperAimMaxDots)
};

}
