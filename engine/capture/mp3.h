#pragma once
#include "engine/scene/routine.h"
#include "engine/sound/clip.h"

namespace engine {

/// About 128,000 bits a second; the length comes back exact.
std::string ToMp3(const Samples& samples);

/// Writes "name.mp3" beside "name.wav" (or any other sound file), on a helper thread. No: the file can't be read, or
/// there is no room.
Answer<bool> WriteMp3Beside(std::string soundFile);

}
