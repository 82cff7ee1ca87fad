#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace GameKit {

/// Plays a game's sounds through MiniGameAudioManager. A game derives its own class from this one, and adds its sounds
/// as members.
///
/// This class never silences a game. ToggleMute() only changes what IsMuted() returns, and ToggleMusic() only decides
/// whether PlayMusic() starts new music. For buttons that turn sounds off, use SoundSwitch in games/kit/buttons.h.
class SoundManager : public Component {
public:
    struct Sound {
        Clip clip;
        int simultaneousPlayCount = 0;
        DESCRIBE_RECORD(Sound, clip)
    };
    enum class PlayingState { Playing, Paused, Stopped };

    /// Plays `sound`, unless its simultaneousPlayCount has reached maxSimultaneousSounds. Each call raises the count,
    /// and a timer lowers it again later. Pass only members of this object, because the timer still needs `sound`.
    void PlaySound(Sound& sound);
    void PlayButton() { PlaySound(button); }

    void PlayMusic(const Sound& music); // without a clip, the present music goes on
    // In spite of their names, these three functions only change what MusicState() returns. To stop the music itself,
    // call GameAudio().StopMusic().
    void PauseMusic() { ChangeMusic(PlayingState::Playing, PlayingState::Paused); }
    void ResumeMusic() { ChangeMusic(PlayingState::Paused, PlayingState::Playing); }
    void StopMusic() { musicState = PlayingState::Stopped; }
    PlayingState MusicState() const { return musicState; }

    bool IsMuted() const;
    bool IsMusicOff() const;
    void ToggleMute();
    void ToggleMusic();
    // MuteStatusChanged passes the new value of IsMuted(). MusicStatusChanged passes true if the music is on now.
    Event<bool> MuteStatusChanged, MusicStatusChanged;

    Sound background, button;

private:
    void ChangeMusic(PlayingState from, PlayingState to);

    int maxSimultaneousSounds = 7;
    /// If true, several sounds can be heard at once, and each further copy of the same sound is softer. If false, each
    /// new sound stops the sound before it.
    bool autoScaleVolume = false;
    PlayingState musicState = PlayingState::Stopped;

    DESCRIBE(SoundManager, Component, background, button, maxSimultaneousSounds, autoScaleVolume, PlayButton,
             ToggleMute, ToggleMusic)
};

}
