#pragma once
#include "engine/core.h"
#include "engine/ui/devices/joystick.h"
#include <cmath>

namespace wave_shooter {

enum class JoystickType {
    Fixed,    // stays in its place and is always visible
    Floating, // appears under the finger
    Dynamic   // appears under the finger, and moves along when the finger goes beyond its edge
};
DESCRIBE_ENUM(JoystickType, Fixed, Floating, Dynamic)

/// The joystick on the screen, which steers the ship. Until the tutorial is done, each press of the joystick counts as
/// a step of the tutorial.
class WaveShooterJoystick final : public Joystick {
public:
    void SetMode(JoystickType joystickType);
    float MoveThreshold() const { return _moveThreshold; }
    void SetMoveThreshold(float radii) { _moveThreshold = std::abs(radii); }

    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

private:
    void OnStart() override;
    void TakePull(float pull, Point direction, Point radius) override;
    JoystickType _joystickType = JoystickType::Fixed;
    float _moveThreshold = 1;
    Point _fixedPosition;

    DESCRIBE(WaveShooterJoystick, Joystick, _joystickType, _moveThreshold, SetMode)
};

}
