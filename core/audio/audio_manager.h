#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/sound/speaker.h"

enum class AudioPlayStatus { STARTED, PLAYING, FINISH };
DESCRIBE_ENUM(AudioPlayStatus, STARTED, PLAYING, FINISH)

/// Plays all sound outside the mini-games. There are five channels: music, first (primary) and second effects (SFX),
/// spoken words (VO, voice-over) and long recordings. A new sound cuts off the last one on its channel. Missing clips
/// are skipped.
class AudioManager final : public PersistentSingleton<AudioManager> {
public:
    // Music. The child can switch it off, and it stays off at the next start.
    void ToggleMusic(bool on);
    bool GetMusicState() const;
    void PlayGameMusic(Clip clip);
    void PlayMusic(Clip) {} // does nothing: lessons are quiet, so that a child can hear the letters
    void PlayMusic() {}
    void StopMusic();
    void StopGameMusic() { StopMusic(); }
    void PauseMusic();
    void UnpauseMusic();
    void SetBGMusicVolume(float volume);

    void PlayPrimarySFXSound(Clip clip);
    void PlaySecondarySFXSound(Clip clip);
    bool IsPrimarySFXSoundPlaying() const;
    bool IsSecondarySFXSoundPlaying() const;
    /// Returns the clip's length in seconds. This also puts the clip on the primary channel, without playing it. Any
    /// other clip on that channel stops.
    float DurationOfPrimarySFXSound(Clip clip);

    void PlayVOSound(Clip clip);
    void StopVoSound();
    bool IsVoPlaying() const;
    Speaker* GetVoAudioSource() const;

    void PlayWrongSound();
    void PlayOohSfx();
    void PlayOopsSfx();
    void PlayYoohooSfx();

    void PlayGamesVOSound() { PlayVOSound(_gamesVO); }
    void PlayEBooksVOSound() { PlayVOSound(_eBooksVO); }
    void PlayVideosVOSound() { PlayVOSound(_videosVO); }
    void PlayPracticesVOSound() { PlayVOSound(_practicesVO); }
    void PlayGiftsVOSound() { PlayVOSound(_giftsVO); }
    void PlayInsufficientFundsVOSound() { PlayVOSound(_insufficientFundsVO); }
    void PlayLevelUpVOSound() { PlayVOSound(_levelUpVO); }
    void PlayParentalLockVOSound() { PlayVOSound(_parentalLockVO); }
    void PlaySessionLimiterVOSound() { PlayVOSound(_sessionLimiterVO); }
    void PlaySettingsVOSound() { PlayVOSound(_settingsVO); }
    void PlayStoreVOSound() { PlayVOSound(_storeVO); }

    void PauseSound();
    void UnpauseSound();
    void Silence(); // stops everything, without raising events or running callbacks

    /// Plays the clips one after another on the primary channel, then calls `finished`. If there are no clips,
    /// `finished` isn't called. The members with "feedback" in their names are about these clips.
    void PlaySequentialSFX(Action finished, std::vector<Clip> clips);
    void StopFeedbackSfx(); // doesn't raise FINISH or call `finished`
    bool IsFeedbackSourcePlaying() const;
    Event<AudioPlayStatus> _feedbackAudioListeners;

    // The audio player is the channel for long recordings. You can pause a recording and continue it at any position.
    void PlayAudioOnAudioPlayer(Clip clip, Action finished, float startTime = 0);
    void PauseAudioPlayer();
    void UnPauseAudioPlayer(float position);
    void StopAudioPlayer();
    bool IsAudioPlayerPlaying() const;
    Function<void(float position, float length)> _audioPlayerListener; // every 0.05 s
    float _audioPlayerTime = 0;
    bool _isAudioPlayerPaused = false;

    Routine FadeIn(Ref<Speaker> source, float fadeTime); // lasts 5 * fadeTime, unlike FadeOut; the tests expect this
    Routine FadeOut(Ref<Speaker> source, float fadeTime);

    float _musicVolume = 1; // takes effect when the next music starts
    Clip _bgmusic;
    Clip _advanceSfx;
    Clip _backSfx;

private:
    void OnCreate() override;
    Speaker& AddSource(float volume);
    Routine PlayOneAfterAnother(Action finished, std::vector<Clip> clips);
    Routine RunAudioPlayer(Action finished);

    float _sfx1Volume = 1;
    float _sfx2Volume = 1;
    float _voVolume = 1;
    std::vector<Clip> _sfxWrongAnswers; // the first two are "ooh" and "oops"
    std::vector<Clip> _sfxCorrectAnswers;
    Clip _gamesVO, _eBooksVO, _videosVO, _practicesVO, _giftsVO, _insufficientFundsVO, _levelUpVO, _parentalLockVO,
        _sessionLimiterVO, _settingsVO, _storeVO;

    Ref<Speaker> _musicPlaybackSource;
    Ref<Speaker> _sfx1PlaybackSource;
    Ref<Speaker> _sfx2PlaybackSource;
    Ref<Speaker> _voPlaybackSource;
    Ref<Speaker> _audioPlayerSource;
    Ref<Speaker> _feedbackAudioSource; // null until the first sequence plays
    Ref<Job> _sequence;
    Ref<Job> _audioPlayer;

    DESCRIBE(AudioManager, PersistentSingleton<AudioManager>, _bgmusic, _advanceSfx, _backSfx, _sfx1Volume, _sfx2Volume,
             _voVolume, _sfxWrongAnswers, _sfxCorrectAnswers, _gamesVO, _eBooksVO, _videosVO, _practicesVO, _giftsVO,
             _insufficientFundsVO, _levelUpVO, _parentalLockVO, _sessionLimiterVO, _settingsVO, _storeVO, ToggleMusic,
             PlayGameMusic, StopMusic, PauseMusic, UnpauseMusic, PlayPrimarySFXSound, PlaySecondarySFXSound,
             PlayVOSound, StopVoSound, PlayWrongSound, PlayOohSfx, PlayOopsSfx, PlayYoohooSfx, PlayGamesVOSound,
             PlayEBooksVOSound, PlayVideosVOSound, PlayPracticesVOSound, PlayGiftsVOSound, PlayInsufficientFundsVOSound,
             PlayLevelUpVOSound, PlayParentalLockVOSound, PlaySessionLimiterVOSound, PlaySettingsVOSound,
             PlayStoreVOSound)
};
