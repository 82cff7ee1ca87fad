#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace GameKit {

/// Plays a game's sounds through MiniGameAudioManager, and skips a sound that is asked for too often at once. A game
/// derives from it and adds its own entries. The sound switches that all games share decide what is heard; ToggleMute
/// and ToggleMusic only store the game's own settings.
class SoundManager : public Component {
public:
    struct Sound {
        Clip clip;
        int simultaneousPlayCount = 0;
        DESCRIBE_RECORD(Sound, clip)
    };
    enum class PlayingState { Playing, Paused, Stopped };

    void PlaySound(Sound& sound); // must be one of the manager's own entries
    void PlayButton() { PlaySound(button); }

    void PlayMusic(const Sound& music); // without a clip, the present music goes on
    void PauseMusic() { ChangeMusic(PlayingState::Playing, PlayingState::Paused); }
    void ResumeMusic() { ChangeMusic(PlayingState::Paused, PlayingState::Playing); }
    void StopMusic() { musicState = PlayingState::Stopped; }
    PlayingState MusicState() const { return musicState; }

    bool IsMuted() const;
    bool IsMusicOff() const;
    void ToggleMute();
    void ToggleMusic();
    Event<bool> MuteStatusChanged, MusicStatusChanged; // true: muted; true: music is on

    Sound background, button;

private:
    void ChangeMusic(PlayingState from, PlayingState to);

    int maxSimultaneousSounds = 7;
    bool autoScaleVolume = false; // copies of a sound overlap, the third at 1/3 volume; else each cuts off the last
    PlayingState musicState = PlayingState::Stopped;

    DESCRIBE(SoundManager, Component, background, button, maxSimultaneousSounds, autoScaleVolume, PlayButton,
             ToggleMute, ToggleMusic)
};

}
