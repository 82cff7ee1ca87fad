#pragma once
#include "mixer.h"

namespace engine {

/// Plays the clip at its own pitch, but slower (0.5: half as fast) or faster. It doesn't loop.
std::shared_ptr<SoundStream> SlowSpeech(const Clip& clip, float tempo, double from);

}
