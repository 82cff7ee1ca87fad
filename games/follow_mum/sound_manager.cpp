#include "games/follow_mum/sound_manager.h"

namespace follow_mum {

COMPONENT(SoundManager);

void SoundManager::Play(Sound SoundManager::* sound)
{
    if (SoundManager& sounds = Instance(); !sounds.IsSoundOff())
        sounds.PlaySound(sounds.*sound);
}

void SoundManager::ToggleSound()
{
    GameStore::Set(SoundPreference, IsSoundOff() ? 1 : 0);
    SoundStatusChanged.Raise(!IsSoundOff());
}

}
