#include "games/car_racing/controls.h"
#include "engine/device/device.h"
#include "engine/draw/camera.h"
#include "engine/ui/input.h"
#include "engine/ui/mouse_only.h"
#include "games/car_racing/game_manager.h"
#include <cmath>

namespace CarGame {

COMPONENT(MobileControlsScript);
COMPONENT(InputManager);
COMPONENT(CameraTracking);

void MobileControlsScript::ShowControls(VirtualControls type)
{
    joyStick->SetShown(type == VirtualControls::joyStick);
    turnKeys->SetShown(type != VirtualControls::joyStick); // the joystick would cover them
    noButtons->SetShown(type == VirtualControls::none);
    for (const Ref<Button>& turn : {leftButton, rightButton})
        turn->SetShown(type == VirtualControls::buttons);
    for (const Ref<Button>& pedal : {gasButton, brakeButton, boostButton})
        pedal->SetShown(type != VirtualControls::none);
}

void InputManager::SetMobileInputType(VirtualControls type)
{
    _virtualControlsType = type;
    _mobileControls->ShowControls(type);
}

/// All controls can only be hidden if no finger has touched the screen. A child who uses a mouse also has a keyboard to
/// drive with.
void InputManager::ToggleMobileControls()
{
    const int choices = HasOnlyMouse() ? 3 : 2;
    SetMobileInputType(VirtualControls((int(_virtualControlsType) + 1) % choices));
}

float InputManager::Steering() const
{
    if (_mobileControls->leftButton->IsPressed())
        return -1;
    if (_mobileControls->rightButton->IsPressed())
        return 1;
    const float stick = _mobileControls->joyStick->Across();
    if (stick == 0)
        return Input::Stick()._x;
    return std::abs(stick) < _joyStickDeadZone ? 0 : stick;
}

Driving InputManager::Read() const
{
    const bool boost = _mobileControls->boostButton->IsPressed() || (!Device::IsHandheld && Input::IsDown(Key::Space));
    return {._axis = Steering(),
            ._gas = boost || _mobileControls->gasButton->IsPressed() || Input::RawStick()._y == 1,
            ._brake = _mobileControls->brakeButton->IsPressed() || Input::RawStick()._y == -1,
            ._boost = boost};
}

std::string_view CameraTracking::FaultOfLimits() const
{
    if (_topLimit < _bottomLimit)
        return "The Buttom Camera Limit cannot be greater than the Top Limit";
    if (_leftLimit > _rightLimit)
        return "The Left Camera Limit cannot be greater than the Right Top Limit";
    if (_leftLimit == 0 && _rightLimit == 0 && _topLimit == 0 && _bottomLimit == 0)
        return "You have not set a suitable camera boundary";
    return {};
}

void CameraTracking::OnStart()
{
    _baseSize = Get<Camera>()->_size;
    if (!FaultOfLimits().empty()) {
        Log(FaultOfLimits());
        _enableCameraBoundary = false;
    }
}

void CameraTracking::OnLateFrame()
{
    const CarController& player = *GameManager::instance()->player;
    Camera& camera = *Get<Camera>();
    if (_enableCameraZoom) // eased, or each bump would make the whole picture jump
        camera._size = Towards(camera._size, _baseSize + player.currentSpeedPercentage, Time::Frame());
    Point place = player.Place();
    if (_enableCameraBoundary) {
        const Point margin = Point{std::floor(camera.Aspect()), 1} * camera._size / 2;
        place = {Clamp(place._x, _leftLimit + margin._x, _rightLimit - margin._x),
                 Clamp(place._y, _bottomLimit + margin._y, _topLimit - margin._y)};
    }
    Owner().SetPosition({place._x, place._y, Owner().Position()._z});
}

}
