#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/sound/speaker.h"

/// All sound of the mini-games: music, and two channels for effects. What is new on a channel cuts what was there.
/// Every sound button of every game acts on ToggleMusic and ToggleSFX.
class MiniGameAudioManager final : public PersistentSingleton<MiniGameAudioManager> {
public:
    void PlayPrimarySFXSound(Clip clip);
    void PlaySecondarySFXSound(Clip clip);
    bool IsPrimarySFXSoundPlaying() const;
    bool IsSecondarySFXSoundPlaying() const;
    float DurationOfPrimarySFXSound(Clip clip); // puts it on the channel, without playing
    float DurationOfSecondarySFXSound(Clip clip);

    void PlayMusic(Clip clip);
    void StopMusic();
    void PauseMusic();
    void UnpauseMusic();
    void SetBGMusicVolume(float volume);
    bool GetMusicState() const; // not muted
    void StopAllSound();

    void ToggleMusic(bool value); // kept for all games
    void ToggleSFX(bool value);

private:
    void OnCreate() override;
    Speaker& AddSource(float volume);

    float _musicVolume = 1;
    float _sfx1Volume = 1;
    float _sfx2Volume = 1;
    Ref<Speaker> _musicPlaybackSource;
    Ref<Speaker> _sfx1PlaybackSource;
    Ref<Speaker> _sfx2PlaybackSource;

    DESCRIBE(MiniGameAudioManager, PersistentSingleton<MiniGameAudioManager>, PlayPrimarySFXSound,
             PlaySecondarySFXSound, PlayMusic, StopMusic, PauseMusic, UnpauseMusic, StopAllSound, ToggleMusic,
             ToggleSFX)
};
