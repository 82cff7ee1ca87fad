#pragma once
#include "engine/scene/time.h"

/// Returns the length of the last frame in units of 1/60 s. Some data files give speeds per 1/60 s. Multiply such a
/// speed by this value to find out how far something moves in the frame.
inline float UsualFrames() { return 60 * engine::Time::Frame(); }
