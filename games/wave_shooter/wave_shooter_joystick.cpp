#include "games/wave_shooter/wave_shooter_joystick.h"
#include "games/host/controls/mini_game_tutorial_manager.h"

namespace wave_shooter {

COMPONENT(WaveShooterJoystick);

void WaveShooterJoystick::OnStart()
{
    _fixedPosition = Background().Anchored();
    SetMode(_joystickType);
}

void WaveShooterJoystick::SetMode(JoystickType joystickType)
{
    _joystickType = joystickType;
    if (joystickType == JoystickType::Fixed)
        Background().SetAnchored(_fixedPosition);
    Background().SetShown(joystickType == JoystickType::Fixed);
}

void WaveShooterJoystick::HearDown(const PointerEvent& event)
{
    if (_joystickType != JoystickType::Fixed) {
        Background().SetPosition(event.PlaceOn(*Background().Parent()));
        Background().Show();
    }
    if (const auto tutorial = MiniGameTutorialManager::_instance; tutorial && !tutorial->IsDone)
        tutorial->IncreaseCount();
    Joystick::HearDown(event);
}

void WaveShooterJoystick::HearUp(const PointerEvent& event)
{
    if (_joystickType != JoystickType::Fixed)
        Background().Hide();
    Joystick::HearUp(event);
}

void WaveShooterJoystick::TakePull(float pull, Point direction, Point radius)
{
    if (_joystickType == JoystickType::Dynamic && pull > _moveThreshold)
        Background().SetAnchored(Background().Anchored() + direction * radius * (pull - _moveThreshold));
    Joystick::TakePull(pull, direction, radius);
}

}
