#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

namespace pipes {

/// The two speakers of the game's own menus: one for music, one for sound effects. The menus have a slider for the
/// volume of each speaker.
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

// Plays the clip, unless `volume` is 0. All other values make no difference, because AudioController::PlayClip takes no
// volume.
void PlayOneShotClipAt(Clip clip, float volume);

}
