#include "games/host/mini_game_audio_manager.h"
#include "content/engines/mini_game_handler.h"
#include "engine/storage/settings.h"
#include "games/host/game_constants.h"

COMPONENT(MiniGameAudioManager);

void MiniGameAudioManager::OnCreate()
{
    PersistentSingleton::OnCreate();
    if (instance() != this)
        return;
    _musicPlaybackSource = &AddSource(_musicVolume);
    _musicPlaybackSource->SetLoop(true);
    _sfx1PlaybackSource = &AddSource(_sfx1Volume);
    _sfx2PlaybackSource = &AddSource(_sfx2Volume);
    ToggleMusic(Utilities::GetIntPrefData(GameConstants::AUDIO_MUSIC_STATUS));
    ToggleSFX(Utilities::GetIntPrefData(GameConstants::AUDIO_SFX_STATUS));
    MiniGameHandler::StopAllSound.Add(this, [this] { StopAllSound(); });
}

Speaker& MiniGameAudioManager::AddSource(float volume)
{
    Speaker& source = Owner().Add<Speaker>();
    source.SetVolume(volume);
    return source;
}

static void PlayInstead(Speaker& source, Clip clip)
{
    if (clip)
        source.PlayClip(std::move(clip));
}

static float DurationOf(Speaker& source, Clip clip)
{
    source.SetClip(clip);
    return clip.Seconds();
}

void MiniGameAudioManager::PlayPrimarySFXSound(Clip clip) { PlayInstead(*_sfx1PlaybackSource, std::move(clip)); }
void MiniGameAudioManager::PlaySecondarySFXSound(Clip clip) { PlayInstead(*_sfx2PlaybackSource, std::move(clip)); }
bool MiniGameAudioManager::IsPrimarySFXSoundPlaying() const { return _sfx1PlaybackSource->IsPlaying(); }
bool MiniGameAudioManager::IsSecondarySFXSoundPlaying() const { return _sfx2PlaybackSource->IsPlaying(); }
float MiniGameAudioManager::DurationOfPrimarySFXSound(Clip clip) { return DurationOf(*_sfx1PlaybackSource, clip); }
float MiniGameAudioManager::DurationOfSecondarySFXSound(Clip clip) { return DurationOf(*_sfx2PlaybackSource, clip); }

void MiniGameAudioManager::PlayMusic(Clip clip)
{
    _musicPlaybackSource->SetVolume(_musicVolume);
    PlayInstead(*_musicPlaybackSource, std::move(clip));
}

void MiniGameAudioManager::StopMusic() { _musicPlaybackSource->Stop(); }
void MiniGameAudioManager::PauseMusic() { _musicPlaybackSource->Pause(); }
void MiniGameAudioManager::UnpauseMusic() { _musicPlaybackSource->Resume(); }

void MiniGameAudioManager::SetBGMusicVolume(float volume)
{
    _musicVolume = volume;
    _musicPlaybackSource->SetVolume(volume);
}

bool MiniGameAudioManager::GetMusicState() const { return !_musicPlaybackSource->IsMuted(); }

void MiniGameAudioManager::StopAllSound()
{
    for (const Ref<Speaker>& source : {_musicPlaybackSource, _sfx1PlaybackSource, _sfx2PlaybackSource})
        source->Stop();
}

void MiniGameAudioManager::ToggleMusic(bool value)
{
    _musicPlaybackSource->SetMuted(!value);
    Settings::Set(GameConstants::AUDIO_MUSIC_STATUS, value ? 0 : 1);
}

void MiniGameAudioManager::ToggleSFX(bool value)
{
    _sfx1PlaybackSource->SetMuted(!value);
    _sfx2PlaybackSource->SetMuted(!value);
    Settings::Set(GameConstants::AUDIO_SFX_STATUS, value ? 0 : 1);
}
