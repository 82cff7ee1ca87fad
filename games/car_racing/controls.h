#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/joystick.h"
#include "games/car_racing/car_controller.h"

namespace CarGame {

enum class VirtualControls { joyStick, buttons, none };
DESCRIBE_ENUM(VirtualControls, joyStick, buttons, none)

class MobileControlsScript final : public Component {
public:
    void ShowControls(VirtualControls type);

    Needed<Button> leftButton, rightButton, gasButton, brakeButton, boostButton;
    Needed<Joystick> joyStick;
    Needed<Object> turnKeys; // pictures of the arrow keys
    /// Helps a child who has hidden all controls: if the child does nothing for a while, a hand points at the button
    /// that brings the controls back.
    Needed<Object> noButtons;

    DESCRIBE(MobileControlsScript, Component, leftButton, rightButton, gasButton, brakeButton, boostButton, joyStick,
             turnKeys, noButtons)
};

/// Combines the keyboard, the buttons on the screen and the joystick into one input.
class InputManager final : public Component {
public:
    Driving Read() const;
    void SetMobileInputType(VirtualControls type);
    /// Changes to the next kind of controls. If the child has touched the screen with a finger, `none` is left out,
    /// because there may be no keyboard to drive with.
    void ToggleMobileControls();

private:
    void OnStart() override { SetMobileInputType(_virtualControlsType); }
    float Steering() const;

    VirtualControls _virtualControlsType = VirtualControls::buttons;
    float _joyStickDeadZone = 0.2f;
    Needed<MobileControlsScript> _mobileControls;

    DESCRIBE(InputManager, Component, _virtualControlsType, _joyStickDeadZone, _mobileControls)
};

/// The camera. It follows the child's car within the limits of the track, and shows more of the track the faster the
/// car drives.
class CameraTracking final : public Component {
    void OnStart() override;
    void OnLateFrame() override;
    std::string_view FaultOfLimits() const;

    float _leftLimit = 0, _rightLimit = 0, _topLimit = 0, _bottomLimit = 0, _baseSize = 0;
    bool _enableCameraBoundary = true, _enableCameraZoom = true;

    DESCRIBE(CameraTracking, Component, _leftLimit, _rightLimit, _topLimit, _bottomLimit, _enableCameraBoundary,
             _enableCameraZoom)
};

}
