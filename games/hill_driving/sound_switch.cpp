#include "games/hill_driving/sound_switch.h"
#include "games/host/store/game_constants.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/screens/settings_popup.h"

namespace hill_driving {

COMPONENT(SoundSwitch);

void SoundSwitch::OnEnable()
{
    const auto key = _music ? GameConstants::AUDIO_MUSIC_STATUS : GameConstants::AUDIO_SFX_STATUS;
    Get<CustomToggle>()->SetStatus(Utilities::GetIntPrefData(key));
}

void SoundSwitch::OnPress()
{
    MiniGameAudioManager* audio = MiniGameAudioManager::instance();
    const bool isOn = Get<CustomToggle>()->IsOn();
    if (audio)
        _music ? audio->ToggleMusic(isOn) : audio->ToggleSFX(isOn);
}

}
