#include "games/adventure/play/controller_input.h"
#include "games/adventure/base/global_value.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/adventure_tutorial.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/play/menus.h"

namespace adventure {

COMPONENT(ControllerInput);

void ControllerInput::OnEnable()
{
    if (GameManager::IsPlaying()) // a key may have been let go while the pad was hidden
        StopMove();
}

void ControllerInput::OnStart()
{
    const bool runs = LevelMapType::Instance->controllerType == CONTROLLER::RUNNER;
    PLATFORM->SetShown(!runs);
    RUNNER->SetShown(runs);
    if (!Hero().Get<IRangeAttack>())
        TurnRange(false);
}

void ControllerInput::OnFrame()
{
    ReadKeys();
    if (_held != 0 && !_isGoingDown)
        _held > 0 ? MoveRight() : MoveLeft();
}

void ControllerInput::ReadKeys()
{
    struct Binding {
        KeyCode _key;
        Key _arrow;
        void (ControllerInput::*_pressed)(), (ControllerInput::*_released)();
    };
    const DefaultValueKeyboard& keys = DefaultValueKeyboard::Keys();
    const Binding bindings[] = {
        {keys.keyMoveRight, Key::Right, &ControllerInput::MoveRight, &ControllerInput::ReleaseRight},
        {keys.keyMoveLeft, Key::Left, &ControllerInput::MoveLeft, &ControllerInput::ReleaseLeft},
        {keys.keyMoveDown, Key::Down, &ControllerInput::FallDown, &ControllerInput::ReleaseDown},
        {keys.keyJump, Key::Up, &ControllerInput::Jump, &ControllerInput::JumpOff},
    };
    for (const Binding& binding : bindings) {
        const bool repeats = binding._arrow == Key::Left || binding._arrow == Key::Right;
        const auto asks = repeats && !_keysRest ? &Input::IsDown : &Input::WentDown;
        if (Time::Scale > 0 && (asks(binding._key._key) || asks(binding._arrow))) {
            _keysRest = false;
            (this->*binding._pressed)();
        } else if (Input::WentUp(binding._key._key) || Input::WentUp(binding._arrow))
            (this->*binding._released)();
    }
    if (Time::Scale == 0) // while a popup stops the time, only released keys count
        return;
    if (Input::WentDown(keys.keyNormalBullet._key))
        RangeAttack(false);
    if (Input::WentDown(keys.keyPause._key))
        MenuManager::Instance->Pause();
}

void ControllerInput::MoveLeft()
{
    _held = -1; // if pressed before play begins, it counts as soon as play begins
    _isGoingDown = false;
    if (!GameManager::IsPlaying())
        return;
    AdventureTutorial::Did(AdventureTutorial::Left);
    Hero().MoveLeft();
    inputEvent.Raise({-1, 0});
}

void ControllerInput::MoveRight()
{
    _held = 1;
    _isGoingDown = false;
    if (!GameManager::IsPlaying())
        return;
    AdventureTutorial::Did(AdventureTutorial::Right);
    Hero().MoveRight();
    inputEvent.Raise({1, 0});
}

void ControllerInput::ReleaseLeft()
{
    if (_held < 0)
        StopMove();
}

void ControllerInput::ReleaseRight()
{
    if (_held > 0)
        StopMove();
}

void ControllerInput::ReleaseDown()
{
    _isGoingDown = false;
    if (_held == 0)
        StopMove();
}

void ControllerInput::StopMove()
{
    _isGoingDown = false;
    _held = 0; // even while play is paused: otherwise the hero would run by himself when play goes on
    Hero().StopMove();
    if (GameManager::IsPlaying())
        inputEvent.Raise({});
}

void ControllerInput::PressAnew()
{
    StopMove();
    _keysRest = true;
}

void ControllerInput::FallDown()
{
    if (!GameManager::IsPlaying())
        return;
    _isGoingDown = true;
    Hero().FallDown();
    inputEvent.Raise({0, -1});
}

void ControllerInput::Jump()
{
    if (!GameManager::IsPlaying())
        return;
    Hero().Jump();
    AdventureTutorial::Did(AdventureTutorial::Jump);
}

void ControllerInput::JumpOff()
{
    if (GameManager::IsPlaying())
        Hero().JumpOff();
}

void ControllerInput::RangeAttack(bool power)
{
    if (GameManager::IsPlaying())
        Hero().RangeAttack(power);
}

void ControllerInput::ShowController(bool show)
{
    _canvasGroup->SetUsable(show);
    _canvasGroup->SetTakesTouches(show);
    _canvasGroup->SetOpacity(show ? 1 : 0);
}

}
