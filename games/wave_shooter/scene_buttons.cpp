#include "games/wave_shooter/scene_buttons.h"
#include "engine/device/device.h"
#include "engine/draw/graphic.h"
#include "engine/motion/looks.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_store.h"
#include "games/wave_shooter/sas_game_controller.h"
#include <algorithm>

namespace wave_shooter {

COMPONENT(SASButtonFunction);
COMPONENT(SASButtonLoadLevel);
COMPONENT(SASToggleSound);
COMPONENT(SASButtonMenu);

static void Click(const Clip& sound)
{
    if (sound)
        GameAudio().PlayEffect(sound);
}

void SASButtonFunction::OnFrame()
{
    if (!_buttonName.empty() && Input::WentDown(Key(_buttonName.front())))
        ExecuteFunction();
}

void SASButtonFunction::ExecuteFunction()
{
    Click(_soundClick);
    Object* target = _functionTarget ? _functionTarget.Get() : FindTagged("GameController");
    if (target && !_functionName.empty())
        target->Send(_functionName, _functionParameter);
}

void SASButtonLoadLevel::loadEndless()
{
    Click(_soundClick);
    Time::Scale = 1;
    After(_delay, [this] {
        if (_clearProgress)
            ClearProgress();
        _done.Raise();
    });
}

void SASButtonLoadLevel::ClearProgress() const
{
    const Object* stage = FindTagged("GameController");
    ForgetProgress(_levelName.empty() && stage ? stage->NameText() : _levelName);
}

void SASToggleSound::OnCreate()
{
    _currentState = GameStore::GetInt(_playerPref, _currentState);
    SetSound();
}

void SASToggleSound::SetSound()
{
    if (_soundStates.empty())
        return;
    if (_currentState < 0 || _currentState >= int(_soundStates.size()))
        _currentState = 0;
    GameStore::Set(_playerPref, _currentState);
    const SoundState& state = _soundStates.at(_currentState);
    if (state._soundSprite._file != Name())
        Looks::SetPicture(Owner(), state._soundSprite);
    if (_soundObject)
        _soundObject->SetVolume(state._soundVolume);
}

void SASToggleSound::HearClick(const PointerEvent&)
{
    Click(_soundClick);
    ToggleSound();
}

void SASToggleSound::ToggleSound()
{
    ++_currentState;
    SetSound();
}

void SASToggleSound::StartSound()
{
    if (_soundObject)
        _soundObject->Play();
}

void SASButtonMenu::OnStart()
{
    if (Device::IsHandheld || _menuButtons.empty())
        return SwitchOn(false);
    _defaultColor = _menuButtons.at(_currentButton)->Get<Graphic>()->Tint();
    if (_isInFocus)
        Select(_currentButton);
}

void SASButtonMenu::Select(int button)
{
    _menuButtons.at(_currentButton)->Get<Graphic>()->SetTint(_defaultColor);
    _currentButton = button;
    Graphic& look = *_menuButtons.at(button)->Get<Graphic>();
    _defaultColor = look.Tint();
    look.SetTint(_selectColor);
}

void SASButtonMenu::OnFrame()
{
    if (!_isInFocus)
        return;
    const int count = int(_menuButtons.size());
    const int step = Input::IsDown(Key::Down) - Input::IsDown(Key::Up);
    if (_buttonDelayCount > 0)
        _buttonDelayCount -= 3 * Time::UnscaledFrame();
    else if (step != 0) {
        Select(_loopMenu ? (_currentButton + step + count) % count : std::clamp(_currentButton + step, 0, count - 1));
        _buttonDelayCount = _buttonDelay;
    }
    if (!Input::WentDown(Key::Enter))
        return;
    for (const char* press : {"ExecuteFunction", "loadEndless", "ToggleSound"})
        _menuButtons.at(_currentButton)->Send(press);
}

}
