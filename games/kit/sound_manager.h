#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace GameKit {

/// Plays a game's sounds through MiniGameAudioManager. If the same sound is already playing too many times, it isn't
/// played again. A game derives its own class from this one, and adds its sounds as members.
/// ToggleMute and ToggleMusic only change settings of this one game. While the game's music is off, PlayMusic does
/// nothing. Apart from that, the sound switches that all games share decide what is heard.
class SoundManager : public Component {
public:
    struct Sound {
        Clip clip;
        int simultaneousPlayCount = 0;
        DESCRIBE_RECORD(Sound, clip)
    };
    enum class PlayingState { Playing, Paused, Stopped };

    void PlaySound(Sound& sound); // `sound` must be a member of this object
    void PlayButton() { PlaySound(button); }

    void PlayMusic(const Sound& music); // without a clip, the present music goes on
    // These three only change what MusicState() returns, not what is heard.
    void PauseMusic() { ChangeMusic(PlayingState::Playing, PlayingState::Paused); }
    void ResumeMusic() { ChangeMusic(PlayingState::Paused, PlayingState::Playing); }
    void StopMusic() { musicState = PlayingState::Stopped; }
    PlayingState MusicState() const { return musicState; }

    bool IsMuted() const;
    bool IsMusicOff() const;
    void ToggleMute();
    void ToggleMusic();
    Event<bool> MuteStatusChanged, MusicStatusChanged; // raised with true if muted, and with true if music is on

    Sound background, button;

private:
    void ChangeMusic(PlayingState from, PlayingState to);

    int maxSimultaneousSounds = 7;
    /// True: sounds overlap, and further copies of the same sound are softer. False: a new sound replaces the old one.
    bool autoScaleVolume = false;
    PlayingState musicState = PlayingState::Stopped;

    DESCRIBE(SoundManager, Component, background, button, maxSimultaneousSounds, autoScaleVolume, PlayButton,
             ToggleMute, ToggleMusic)
};

}
