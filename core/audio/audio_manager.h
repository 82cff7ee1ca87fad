#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/sound/speaker.h"

enum class AudioPlayStatus { STARTED, PLAYING, FINISH };
DESCRIBE_ENUM(AudioPlayStatus, STARTED, PLAYING, FINISH)

/// All sound outside the mini-games. One channel each for music, two kinds of effects, spoken words and long
/// recordings: what is new on a channel cuts what was there. Missing clips are passed over.
class AudioManager final : public PersistentSingleton<AudioManager> {
public:
    // Music. The child's switch mutes it; it is kept for the next start.
    void ToggleMusic(bool on);
    bool GetMusicState() const;
    void PlayGameMusic(Clip clip);
    void PlayMusic(Clip) {} // lessons are quiet: a child listens for letters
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
    float DurationOfPrimarySFXSound(Clip clip); // puts it on the channel, without playing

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
    void Silence(); // all of it; nobody hears that it has ended

    /// Feedback: clips one after another on the first effect channel. Nothing at all happens for an empty list.
    void PlaySequentialSFX(Action finished, std::vector<Clip> clips);
    void StopFeedbackSfx(); // neither FINISH nor the action follow
    bool IsFeedbackSourcePlaying() const;
    Event<AudioPlayStatus> _feedbackAudioListeners;

    /// Long recordings with a slider.
    void PlayAudioOnAudioPlayer(Clip clip, Action finished, float startTime = 0);
    void PauseAudioPlayer();
    void UnPauseAudioPlayer(float position);
    void StopAudioPlayer();
    bool IsAudioPlayerPlaying() const;
    Function<void(float position, float length)> _audioPlayerListener; // every 0.05 s
    float _audioPlayerTime = 0;
    bool _isAudioPlayerPaused = false;

    Routine FadeIn(Ref<Speaker> source, float fadeTime); // full after five fade times
    Routine FadeOut(Ref<Speaker> source, float fadeTime);

    float _musicVolume = 1; // for the next music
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
    std::vector<Clip> _sfxWrongAnswers; // "ooh", "oops", more
    std::vector<Clip> _sfxCorrectAnswers;
    Clip _gamesVO, _eBooksVO, _videosVO, _practicesVO, _giftsVO, _insufficientFundsVO, _levelUpVO, _parentalLockVO,
        _sessionLimiterVO, _settingsVO, _storeVO;

    Ref<Speaker> _musicPlaybackSource;
    Ref<Speaker> _sfx1PlaybackSource;
    Ref<Speaker> _sfx2PlaybackSource;
    Ref<Speaker> _voPlaybackSource;
    Ref<Speaker> _audioPlayerSource;
    Ref<Speaker> _feedbackAudioSource; // none before the first sequence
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
