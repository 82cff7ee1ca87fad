#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/sound/sound_group.h"
#include "engine/sound/speaker.h"

/// All sound of the mini-games: music, two channels on which what is new cuts what was there, and effects that overlap.
/// Every sound button of every game acts on ToggleMusic and ToggleSFX. The latter also mutes all speakers of the game.
/// What is spoken isn't an effect: it is heard all the same.
class MiniGameAudioManager final : public PersistentSingleton<MiniGameAudioManager> {
public:
    void PlayEffect(Clip clip, float volume = 1, float pitch = 1); // beside all others

    void Say(Clip clip); // to its end: neither effects nor another tap cut it off
    bool IsSaying() const;

    void PlayPrimarySFXSound(Clip clip);
    void PlaySecondarySFXSound(Clip clip);
    void StopPrimarySFXSound();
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

    void ToggleMusic(bool value); // kept for all games of the child
    void ToggleSFX(bool value);

private:
    void OnCreate() override;
    void ReadSwitches();

    float _musicVolume = 1;
    float _sfx1Volume = 1;
    float _sfx2Volume = 1;
    Ref<Speaker> _musicPlaybackSource;
    Ref<Speaker> _voice;
    Ref<SoundGroup> _effectsGroup;
    Ref<Speaker> _sfx1PlaybackSource;
    Ref<Speaker> _sfx2PlaybackSource;
    std::vector<Ref<Speaker>> _effects; // the one that began longest ago first

    DESCRIBE(MiniGameAudioManager, PersistentSingleton<MiniGameAudioManager>, PlayPrimarySFXSound,
             PlaySecondarySFXSound, PlayMusic, StopMusic, PauseMusic, UnpauseMusic, StopAllSound, ToggleMusic,
             ToggleSFX)
};

MiniGameAudioManager& GameAudio(); // made if there is none yet
void SetGameVolume(float volume);  // of all that is heard of a game, whatever the child's switches say
