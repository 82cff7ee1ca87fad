#pragma once
#include "engine/scene/time.h"

/// The length of the last frame, counted in frames of 1/60 s. For data whose speeds are per such frame.
inline float UsualFrames() { return 60 * engine::Time::Frame(); }
