#pragma once
#include "engine/core.h"

namespace engine {
class Speaker;
}

/// Opens a mouth while somebody speaks, wider for louder voices. Put it on the mouth's object.
class TalkingMouth final : public Component {
private:
    void OnFrame() override;
    float Loudness() const;

    /// The mouth opens when one of these speakers plays a sound, and also when AudioManager plays a voice.
    std::vector<Ref<Speaker>> _speakers;
    float _shut = 0.25f; // the height of the closed mouth, as a scale
    float _loudest = 0;  // the loudest sound so far; the mouth opens fully at this loudness

    DESCRIBE(TalkingMouth, Component, _speakers, _shut)
};
