#include "sound_manager.h"
#include "games/host/sound/mini_game_audio_manager.h"

namespace BilliardGolf {

COMPONENT(SoundManager);

void SoundManager::PlayHitSound()
{
    if (!hitSounds.empty())
        PlaySound(hitSounds[size_t(Random::Whole(0, int(hitSounds.size())))]);
}

void SoundManager::PlayHoleSound() const { GameAudio().PlaySecondarySFXSound(holeSound.clip); }

}
