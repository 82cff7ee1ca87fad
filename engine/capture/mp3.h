#pragma once
#include "engine/scene/routine.h"
#include "engine/sound/clip.h"

namespace engine {

/// Encodes with about 128,000 bits a second. Decoding the result gives exactly the same length.
std::string ToMp3(const Samples& samples);

/// Writes "name.mp3" beside "name.wav" (or any other sound file), on a helper thread. The answer is false if the file
/// can't be read or the disk is full.
Answer<bool> WriteMp3Beside(std::string soundFile);

}
