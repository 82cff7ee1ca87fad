#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include <optional>

namespace bubble_shooter {

/// Lets the child aim by touching the screen anywhere above the launcher. A line of dots shows the direction.
class Shooter final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    /// `wall` is how far a bubble can fly to the left or right of the launcher before it bounces off.
    void SetUp(float wall, Colour colour);
    void ApplySuperAim(bool isOn);
    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

    Event<Point> _released; // raised when the child lets go; the Point is the direction of the shot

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
