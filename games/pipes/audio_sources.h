#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

namespace pipes {

/// Has two speakers, for the music and the sounds of the game's own menus. The child sets their volumes in these menus.
class AudioSources final : public Component {
public:
    static constexpr std::string_view musicAudioSourceVolumeKey = "MusicAudioSourceMute",
                                      sfxAudioSourceVolumeKey = "SFXAudioSourceMute";

    void PlaySFXClip(Clip clip, bool stopsCurrent);

    Needed<Speaker> MusicAudioSource, SFXAudioSource;

private:
    void OnCreate() override;

    DESCRIBE(AudioSources, Component, MusicAudioSource, SFXAudioSource)
};

// Plays the clip as loud as the sounds of all other games. `volume` is ignored, except that 0 means silence.
void PlayOneShotClipAt(Clip clip, float volume);

}
