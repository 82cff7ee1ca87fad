#include "games/kit/buttons.h"
#include "games/host/game_adapter.h"
#include "games/host/screens/settings_popup.h"
#include "games/host/ui_controller.h"
#include <utility>

COMPONENT(HostButtons);
COMPONENT(StopsTime);
COMPONENT(SoundSwitch);

void HostButtons::Back()
{
    if (BaseGameBehaviour* game = BaseGameBehaviour::Running())
        game->OnClickQuit();
}

void HostButtons::Gear()
{
    if (BaseGameBehaviour* game = BaseGameBehaviour::Running())
        game->OnClickSetting();
}

void HostButtons::Leave()
{
    if (auto* adapter = FirstInScene<GameAdapter>())
        adapter->CloseGame();
    else if (BaseGameBehaviour* game = BaseGameBehaviour::Running())
        game->GameQuit();
}

void HostButtons::Restart()
{
    if (auto* adapter = FirstInScene<GameAdapter>())
        return adapter->StartAgain();
    UIController::_uiController->OnQuitFunctions();
    MiniGameHandler::instance()->RestartLevel();
}

void StopsTime::OnEnable() { _scale = std::exchange(Time::Scale, 0); }

void StopsTime::OnDisable()
{
    if (Time::Scale == 0) // else the game has ended, and the host has put the time right
        Time::Scale = _scale;
}

void SoundSwitch::OnEnable()
{
    const auto key = _music ? GameConstants::AUDIO_MUSIC_STATUS : GameConstants::AUDIO_SFX_STATUS;
    Get<CustomToggle>()->SetStatus(Utilities::GetIntPrefData(key));
}

void SoundSwitch::OnPress()
{
    const bool isOn = Get<CustomToggle>()->IsOn();
    _music ? GameAudio().ToggleMusic(isOn) : GameAudio().ToggleSFX(isOn);
}
