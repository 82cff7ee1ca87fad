#pragma once
#include "engine/core.h"

namespace engine {
class Speaker;
}

/// On a mouth that opens as loudly as somebody speaks.
class TalkingMouth final : public Component {
private:
    void OnFrame() override;
    float Loudness() const;

    std::vector<Ref<Speaker>> _speakers; // that it listens to, besides the app's voice
    float _shut = 0.25f;                 // its height then, as a scale
    float _loudest = 0;                  // so far: recordings differ

    DESCRIBE(TalkingMouth, Component, _speakers, _shut)
};
