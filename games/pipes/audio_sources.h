#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

namespace pipes {

/// The speakers of the game's own menus, with the volumes that the child has chosen.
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

// Plays the clip, unless `volume` is 0. Other values make no difference: the volume is the one set for all games.
void PlayOneShotClipAt(Clip clip, float volume);

}
