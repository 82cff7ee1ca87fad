#pragma once
#include "engine/core.h"

namespace engine {
class Speaker;
}

/// Belongs on a mouth: opens it wider the louder somebody speaks.
class TalkingMouth final : public Component {
private:
    void OnFrame() override;
    float Loudness() const;

    std::vector<Ref<Speaker>> _speakers; // what it listens to, besides the app's voice
    float _shut = 0.25f;                 // height of the closed mouth, as a scale
    float _loudest = 0;                  // so far; recordings differ in loudness

    DESCRIBE(TalkingMouth, Component, _speakers, _shut)
};
