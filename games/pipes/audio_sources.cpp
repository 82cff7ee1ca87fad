#include "games/pipes/audio_sources.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_store.h"

namespace pipes {

COMPONENT(AudioSources);

void AudioSources::OnCreate()
{
    MusicAudioSource->SetVolume(GameStore::GetFloat(musicAudioSourceVolumeKey, MusicAudioSource->Volume()));
    SFXAudioSource->SetVolume(GameStore::GetFloat(sfxAudioSourceVolumeKey, SFXAudioSource->Volume()));
}

void AudioSources::PlaySFXClip(Clip clip, bool stopsCurrent)
{
    if (stopsCurrent)
        SFXAudioSource->Stop();
    SFXAudioSource->PlayOnce(std::move(clip));
}

void PlayOneShotClipAt(Clip clip, float volume)
{
    if (volume != 0)
        AudioController::Current().PlayClip(std::move(clip));
}

}
