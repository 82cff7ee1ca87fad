#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace GameKit {

/// Plays a game's sounds on the host's channels, and drops one that is asked for too often at once. A game derives
/// from it and adds its own entries. What is heard obeys the host's switches; the two here only keep the game's own.
class SoundManager : public Component {
public:
    struct Sound {
        Clip clip;
        int simultaneousPlayCount = 0;
        DESCRIBE_RECORD(Sound, clip)
    };
    enum class PlayingState { Playing, Paused, Stopped };

    void PlaySound(Sound& sound); // one of its own entries
    void PlayButton() { PlaySound(button); }

    void PlayMusic(const Sound& music); // without a clip, what plays goes on
    void PauseMusic() { ChangeMusic(PlayingState::Playing, PlayingState::Paused); }
    void ResumeMusic() { ChangeMusic(PlayingState::Paused, PlayingState::Playing); }
    void StopMusic() { musicState = PlayingState::Stopped; }
    PlayingState MusicState() const { return musicState; }

    bool IsMuted() const;
    bool IsMusicOff() const;
    void ToggleMute();
    void ToggleMusic();
    Event<bool> MuteStatusChanged, MusicStatusChanged; // is it muted? is it on?

    Sound background, button;

private:
    void ChangeMusic(PlayingState from, PlayingState to);

    int maxSimultaneousSounds = 7;
    bool autoScaleVolume =
        false; // copies of a sound overlap, the third at a third of the volume; else they cut each other
    PlayingState musicState = PlayingState::Stopped;

    DESCRIBE(SoundManager, Component, background, button, maxSimultaneousSounds, autoScaleVolume, PlayButton,
             ToggleMute, ToggleMusic)
};

}
