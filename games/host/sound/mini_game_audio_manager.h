#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/sound/sound_group.h"
#include "engine/sound/speaker.h"

/// Plays music, effects and speech for the mini-games. Effects have two channels, "primary" and "secondary". On each of
/// them, a new sound replaces the old one. For effects that may overlap, use PlayEffect().
///
/// The sound buttons of all games call ToggleMusic() and ToggleSFX(). ToggleSFX() mutes all effects, and every Speaker
/// among the game's own objects. Neither of the two functions mutes speech.
class MiniGameAudioManager final : public PersistentSingleton<MiniGameAudioManager> {
public:
    void PlayEffect(Clip clip, float volume = 1, float pitch = 1); // overlaps all other sounds

    void Say(Clip clip); // replaces the speech that is playing; but if that is the same clip, it just plays on
    bool IsSaying() const;

    void PlayPrimarySFXSound(Clip clip);
    void PlaySecondarySFXSound(Clip clip);
    void StopPrimarySFXSound();
    bool IsPrimarySFXSoundPlaying() const;
    bool IsSecondarySFXSoundPlaying() const;
    // These put the clip on the channel without playing it, and return the clip's length in seconds. This stops any
    // other clip that is playing on the channel.
    float DurationOfPrimarySFXSound(Clip clip);
    float DurationOfSecondarySFXSound(Clip clip);

    void PlayMusic(Clip clip);
    void StopMusic();
    void PauseMusic();
    void UnpauseMusic();
    void SetBGMusicVolume(float volume);
    bool GetMusicState() const; // true if the music isn't muted
    void StopAllSound();

    void ToggleMusic(bool value); // true: on; stored for all games of the child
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
    std::vector<Ref<Speaker>> _effects; // the oldest first

    DESCRIBE(MiniGameAudioManager, PersistentSingleton<MiniGameAudioManager>, PlayPrimarySFXSound,
             PlaySecondarySFXSound, PlayMusic, StopMusic, PauseMusic, UnpauseMusic, StopAllSound, ToggleMusic,
             ToggleSFX)
};

MiniGameAudioManager& GameAudio(); // creates the manager if there is none yet
void SetGameVolume(float volume);  // the volume of all sounds of the game; doesn't change the child's switches
