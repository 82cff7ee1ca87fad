#include "games/host/sound/mini_game_audio_manager.h"
#include "content/engines/mini_game_handler.h"
#include "games/host/store/game_constants.h"
#include <algorithm>

COMPONENT(MiniGameAudioManager);

static constexpr int EffectsAtOnce = 8;

MiniGameAudioManager& GameAudio()
{
    MiniGameAudioManager* audio = MiniGameAudioManager::instance();
    return audio ? *audio : Make("MiniGameAudioManager", nullptr).Add<MiniGameAudioManager>();
}

void SetGameVolume(float volume)
{
    if (const MiniGameAudioManager* audio = MiniGameAudioManager::instance())
        for (SoundGroup* group : audio->Owner().GetAllBelow<SoundGroup>())
            group->SetVolume(volume);
    if (const MiniGameHandler* host = MiniGameHandler::instance())
        if (auto speakers = host->Get<SoundGroup>())
            speakers->SetVolume(volume);
}

static Speaker& AddSource(Object& to, float volume)
{
    Speaker& source = to.Add<Speaker>();
    source.SetVolume(volume);
    return source;
}

void MiniGameAudioManager::OnCreate()
{
    PersistentSingleton::OnCreate();
    if (instance() != this)
        return;
    // The music needs its own group, because the switch for sound effects mutes the group of the game's speakers.
    Owner().Add<SoundGroup>();
    _musicPlaybackSource = &AddSource(Owner(), _musicVolume);
    _musicPlaybackSource->SetLoop(true);
    _voice = &AddSource(Owner(), 1);
    Object& effects = Make("Effects", &Owner());
    _effectsGroup = &effects.Add<SoundGroup>();
    _sfx1PlaybackSource = &AddSource(effects, _sfx1Volume);
    _sfx2PlaybackSource = &AddSource(effects, _sfx2Volume);
    for (int i = 0; i < EffectsAtOnce; ++i)
        _effects.push_back(&AddSource(effects, 1));
    ReadSwitches();
    MiniGameHandler::StopAllSound.Add(this, [this] { StopAllSound(); });
    MiniGameHandler::GameBegins.Add(this, [this](const GamePlayParams&) {
        SetBGMusicVolume(1); // the game before may have turned it down
        ReadSwitches();      // it may be another child
    });
}

void MiniGameAudioManager::ReadSwitches()
{
    ToggleMusic(Utilities::GetIntPrefData(GameConstants::AUDIO_MUSIC_STATUS));
    ToggleSFX(Utilities::GetIntPrefData(GameConstants::AUDIO_SFX_STATUS));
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

void MiniGameAudioManager::PlayEffect(Clip clip, float volume, float pitch)
{
    if (!clip)
        return;
    std::ranges::rotate(_effects, _effects.begin() + 1);
    Speaker& source = *_effects.back();
    source.Stop();
    source.SetVolume(volume);
    source.SetPitch(pitch);
    source.PlayClip(std::move(clip));
}

void MiniGameAudioManager::Say(Clip clip)
{
    if (!IsSaying() || clip != _voice->GetClip())
        PlayInstead(*_voice, std::move(clip));
}

bool MiniGameAudioManager::IsSaying() const { return _voice->IsPlaying(); }

void MiniGameAudioManager::PlayPrimarySFXSound(Clip clip) { PlayInstead(*_sfx1PlaybackSource, std::move(clip)); }
void MiniGameAudioManager::PlaySecondarySFXSound(Clip clip) { PlayInstead(*_sfx2PlaybackSource, std::move(clip)); }
void MiniGameAudioManager::StopPrimarySFXSound() { _sfx1PlaybackSource->Stop(); }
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
    for (const Ref<Speaker>& source : {_musicPlaybackSource, _voice, _sfx1PlaybackSource, _sfx2PlaybackSource})
        source->Stop();
    for (const Ref<Speaker>& source : _effects)
        source->Stop();
}

void MiniGameAudioManager::ToggleMusic(bool value)
{
    _musicPlaybackSource->SetMuted(!value);
    GameStore::Set(GameConstants::AUDIO_MUSIC_STATUS, value ? 0 : 1);
}

void MiniGameAudioManager::ToggleSFX(bool value)
{
    _effectsGroup->SetMuted(!value);
    if (const MiniGameHandler* host = MiniGameHandler::instance())
        if (auto speakers = host->Get<SoundGroup>())
            speakers->SetMuted(!value);
    GameStore::Set(GameConstants::AUDIO_SFX_STATUS, value ? 0 : 1);
}
