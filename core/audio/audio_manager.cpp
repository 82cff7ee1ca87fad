#include "audio_manager.h"
#include "engine/scene/random.h"
#include "engine/scene/time.h"
#include "engine/sound/sound_group.h"
#include "engine/storage/settings.h"

COMPONENT(AudioManager);

static constexpr std::string_view MusicMuted = "_musicStatus"; // 1: muted

void AudioManager::OnCreate()
{
    PersistentSingleton::OnCreate();
    if (instance() != this)
        return;
    _musicVolume = 0.8f;
    if (!Get<SoundGroup>()) // otherwise a mini-game's SoundGroup would also control these speakers
        Owner().Add<SoundGroup>();
    _musicPlaybackSource = &AddSource(_musicVolume);
    _musicPlaybackSource->SetLoop(true);
    _sfx1PlaybackSource = &AddSource(_sfx1Volume);
    _sfx2PlaybackSource = &AddSource(_sfx2Volume);
    _voPlaybackSource = &AddSource(_voVolume);
    _audioPlayerSource = &AddSource(_sfx1Volume);
    ToggleMusic(Settings::GetInt(MusicMuted) == 0);
}

Speaker& AudioManager::AddSource(float volume)
{
    auto& source = Owner().Add<Speaker>();
    source.SetVolume(volume);
    return source;
}

// ---- music ----

void AudioManager::ToggleMusic(bool on)
{
    _musicPlaybackSource->SetMuted(!on);
    Settings::Set(MusicMuted, on ? 0 : 1);
}
bool AudioManager::GetMusicState() const { return !_musicPlaybackSource->IsMuted(); }
void AudioManager::PlayGameMusic(Clip clip)
{
    if (!clip)
        return;
    _musicPlaybackSource->SetVolume(_musicVolume);
    _musicPlaybackSource->PlayClip(clip);
}
void AudioManager::StopMusic() { _musicPlaybackSource->Stop(); }
void AudioManager::PauseMusic() { _musicPlaybackSource->Pause(); }
void AudioManager::UnpauseMusic() { _musicPlaybackSource->Resume(); }
void AudioManager::SetBGMusicVolume(float volume)
{
    _musicVolume = volume;
    _musicPlaybackSource->SetVolume(volume);
}

// ---- effects and spoken words ----

static void PlayAlone(Speaker& source, const Clip& clip)
{
    if (clip)
        source.PlayClip(clip);
}

void AudioManager::PlayPrimarySFXSound(Clip clip) { PlayAlone(*_sfx1PlaybackSource, clip); }
void AudioManager::PlaySecondarySFXSound(Clip clip) { PlayAlone(*_sfx2PlaybackSource, clip); }
bool AudioManager::IsPrimarySFXSoundPlaying() const { return _sfx1PlaybackSource->IsPlaying(); }
bool AudioManager::IsSecondarySFXSoundPlaying() const { return _sfx2PlaybackSource->IsPlaying(); }
float AudioManager::DurationOfPrimarySFXSound(Clip clip)
{
    _sfx1PlaybackSource->SetClip(clip);
    return clip.Seconds();
}

void AudioManager::PlayVOSound(Clip clip) { PlayAlone(*_voPlaybackSource, clip); }
void AudioManager::StopVoSound() { _voPlaybackSource->Stop(); }
bool AudioManager::IsVoPlaying() const { return _voPlaybackSource->IsPlaying(); }
Speaker* AudioManager::GetVoAudioSource() const { return _voPlaybackSource.Get(); }

static Clip At(const std::vector<Clip>& clips, size_t place) { return place < clips.size() ? clips[place] : Clip(); }

void AudioManager::PlayWrongSound()
{
    if (!_sfxWrongAnswers.empty())
        PlayVOSound(_sfxWrongAnswers[size_t(Random::Whole(0, int(_sfxWrongAnswers.size())))]);
}
void AudioManager::PlayOohSfx() { PlayVOSound(At(_sfxWrongAnswers, 0)); }
void AudioManager::PlayOopsSfx() { PlayVOSound(At(_sfxWrongAnswers, 1)); }
void AudioManager::PlayYoohooSfx() { PlayVOSound(At(_sfxCorrectAnswers, 0)); }

void AudioManager::PauseSound()
{
    _musicPlaybackSource->Pause();
    _voPlaybackSource->Pause();
    _sfx1PlaybackSource->Stop();
    _sfx2PlaybackSource->Stop();
}
void AudioManager::UnpauseSound()
{
    _musicPlaybackSource->Resume();
    _voPlaybackSource->Resume();
    _sfx1PlaybackSource->Stop();
    _sfx2PlaybackSource->Stop();
}

void AudioManager::Silence()
{
    StopAll();
    _isAudioPlayerPaused = false;
    _audioPlayerListener = nullptr;
    for (const Ref<Speaker>& source :
         {_musicPlaybackSource, _sfx1PlaybackSource, _sfx2PlaybackSource, _voPlaybackSource, _audioPlayerSource})
        source->Stop();
}

// ---- feedback ----

void AudioManager::PlaySequentialSFX(Action finished, std::vector<Clip> clips)
{
    if (clips.empty())
        return;
    _feedbackAudioSource = _sfx1PlaybackSource;
    _feedbackAudioSource->PlayClip(clips.front());
    _sequence = Start(PlayOneAfterAnother(std::move(finished), std::move(clips)));
    _feedbackAudioListeners.Raise(AudioPlayStatus::STARTED);
}

Routine AudioManager::PlayOneAfterAnother(Action finished, std::vector<Clip> clips)
{
    co_await NextFrame(); // FINISH never comes before STARTED, even when nothing can be played
    for (size_t next = 1;; ++next) {
        while (_feedbackAudioSource->IsPlaying())
            co_await Seconds(0.5f);
        if (next == clips.size())
            break;
        _feedbackAudioSource->PlayClip(clips[next]);
    }
    _feedbackAudioListeners.Raise(AudioPlayStatus::FINISH);
    if (finished)
        finished();
}

void AudioManager::StopFeedbackSfx()
{
    if (!_feedbackAudioSource)
        return;
    Component::Stop(_sequence);
    _feedbackAudioSource->Stop();
}
bool AudioManager::IsFeedbackSourcePlaying() const { return _feedbackAudioSource && _feedbackAudioSource->IsPlaying(); }

// ---- long recordings ----

void AudioManager::PlayAudioOnAudioPlayer(Clip clip, Action finished, float startTime)
{
    _isAudioPlayerPaused = false;
    _audioPlayerTime = startTime;
    _audioPlayerSource->SetClip(clip);
    _audioPlayerSource->PlayFrom(startTime);
    Component::Stop(_audioPlayer);
    _audioPlayer = Start(RunAudioPlayer(std::move(finished)));
}

Routine AudioManager::RunAudioPlayer(Action finished)
{
    const float length = _audioPlayerSource->GetClip().Seconds();
    while (_isAudioPlayerPaused || _audioPlayerSource->IsPlaying()) {
        const float position = _audioPlayerSource->Position();
        if (position > 0 && !_isAudioPlayerPaused) {
            _audioPlayerTime = position;
            if (_audioPlayerListener)
                _audioPlayerListener(position, length);
        }
        co_await Seconds(0.05f);
    }
    if (finished)
        finished();
}

void AudioManager::PauseAudioPlayer()
{
    if (_isAudioPlayerPaused || !_audioPlayerSource->IsPlaying())
        return;
    _isAudioPlayerPaused = true;
    _audioPlayerSource->Pause();
}
void AudioManager::UnPauseAudioPlayer(float position)
{
    if (!_isAudioPlayerPaused)
        return;
    _audioPlayerSource->SetPosition(position);
    _audioPlayerSource->Resume();
    _isAudioPlayerPaused = false;
}
void AudioManager::StopAudioPlayer()
{
    Component::Stop(_audioPlayer);
    _audioPlayerSource->Stop();
}
bool AudioManager::IsAudioPlayerPlaying() const { return _audioPlayerSource->IsPlaying(); }

// ---- fades ----

Routine AudioManager::FadeIn(Ref<Speaker> source, float fadeTime)
{
    source->SetVolume(0);
    source->Play();
    while (source && source->Volume() < 1) {
        const float step = fadeTime > 0 ? 0.2f * Time::Frame() / fadeTime : 1;
        source->SetVolume(std::min(1.f, source->Volume() + step));
        co_await NextFrame();
    }
}

Routine AudioManager::FadeOut(Ref<Speaker> source, float fadeTime)
{
    const float before = source->Volume();
    while (source && source->Volume() > 0) {
        const float step = fadeTime > 0 ? before * Time::Frame() / fadeTime : before;
        source->SetVolume(std::max(0.f, source->Volume() - step));
        co_await NextFrame();
    }
    if (!source)
        co_return;
    source->Stop();
    source->SetVolume(before);
}
