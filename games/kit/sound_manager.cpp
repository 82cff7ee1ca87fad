#include "games/kit/sound_manager.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_store.h"

namespace GameKit {

COMPONENT(SoundManager);

constexpr std::string_view MutePreference = "MutePreference", MusicPreference = "MusicPreference";

void SoundManager::PlaySound(Sound& sound)
{
    if (!sound.clip || sound.simultaneousPlayCount >= maxSimultaneousSounds)
        return;
    ++sound.simultaneousPlayCount;
    if (autoScaleVolume)
        GameAudio().PlayEffect(sound.clip, 1 / float(sound.simultaneousPlayCount));
    else
        GameAudio().PlayPrimarySFXSound(sound.clip);
    After(0.7f * sound.clip.Seconds(), [&sound] { --sound.simultaneousPlayCount; });
}

void SoundManager::PlayMusic(const Sound& music)
{
    if (IsMusicOff())
        return;
    musicState = PlayingState::Playing;
    if (music.clip)
        GameAudio().PlayMusic(music.clip);
}

void SoundManager::ChangeMusic(PlayingState from, PlayingState to)
{
    if (musicState == from)
        musicState = to;
}

bool SoundManager::IsMuted() const { return GameStore::GetInt(MutePreference) == 1; }
bool SoundManager::IsMusicOff() const { return GameStore::GetInt(MusicPreference, 1) == 0; }

void SoundManager::ToggleMute()
{
    GameStore::Set(MutePreference, IsMuted() ? 0 : 1);
    MuteStatusChanged.Raise(IsMuted());
}

void SoundManager::ToggleMusic()
{
    const bool isOn = IsMusicOff();
    GameStore::Set(MusicPreference, isOn ? 1 : 0);
    isOn ? ResumeMusic() : PauseMusic();
    MusicStatusChanged.Raise(isOn);
}

}
