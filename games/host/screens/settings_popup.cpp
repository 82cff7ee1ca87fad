#include "games/host/screens/settings_popup.h"
#include "games/host/screens/press.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"

COMPONENT(CustomToggle);
COMPONENT(ToggleSwitch);
COMPONENT(SettingsPopup);

using GameConstants::KeyOfGame;

void CustomToggle::SetStatus(bool value)
{
    isOn = value;
    _original->SetShown(value);
    _swapSprite->SetShown(!value);
}

void ToggleSwitch::OnPressButton()
{
    SetStatus(true);
    for (const Ref<ToggleSwitch>& other : otherswitches)
        other->SetStatus(false);
}

void SettingsPopup::Show(Action onPressBack, bool isControllerEnabled)
{
    Show(std::move(onPressBack), nullptr, nullptr, nullptr, isControllerEnabled);
}

void SettingsPopup::Show(Action onPressBack, Action onPressjoystick, Action onPressTilt, Action onPressTouch,
                         bool isControllerEnabled, bool _includejoystick, bool _includegyro, bool _includeTouch)
{
    _onPressBack = std::move(onPressBack);
    _onPressjoystick = std::move(onPressjoystick);
    _onPressTilt = std::move(onPressTilt);
    _onPressTouch = std::move(onPressTouch);
    _bottomContainer->SetShown(isControllerEnabled);
    _gyroButton->SetShown(_includegyro);
    _joystickButton->SetShown(_includejoystick);
    _touchButton->SetShown(_includeTouch);
    ShowStatus();
}

void SettingsPopup::ShowStatus()
{
    using Utilities::GetIntPrefData;
    _musicButton->SetStatus(GetIntPrefData(GameConstants::AUDIO_MUSIC_STATUS));
    _soundButton->SetStatus(GetIntPrefData(GameConstants::AUDIO_SFX_STATUS));
    _joystickButton->SetStatus(!GetIntPrefData(KeyOfGame(GameConstants::JOYSTICK_STATUS)));
    _gyroButton->SetStatus(!GetIntPrefData(KeyOfGame(GameConstants::GYRO_STATUS)));
    _touchButton->SetStatus(!GetIntPrefData(KeyOfGame(GameConstants::TOUCH_STATUS)));
}

void SettingsPopup::OnPressBack() { PressOn(*this, _onPressBack); }

void SettingsPopup::OnPressMusicButton() { GameAudio().ToggleMusic(_musicButton->IsOn()); }
void SettingsPopup::OnPressSoundButton() { GameAudio().ToggleSFX(_soundButton->IsOn()); }

static void Choose(std::string_view chosen, const Action& then)
{
    for (const std::string_view key :
         {GameConstants::JOYSTICK_STATUS, GameConstants::GYRO_STATUS, GameConstants::TOUCH_STATUS})
        GameStore::Set(KeyOfGame(key), key == chosen ? 1 : 0);
    Press(then);
}

void SettingsPopup::OnPressJoystick() { Choose(GameConstants::JOYSTICK_STATUS, _onPressjoystick); }
void SettingsPopup::OnPressGyro() { Choose(GameConstants::GYRO_STATUS, _onPressTilt); }
void SettingsPopup::OnPressTouch() { Choose(GameConstants::TOUCH_STATUS, _onPressTouch); }
