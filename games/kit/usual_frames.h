#pragma once
#include "engine/scene/time.h"

/// The length of the last frame in units of 1/60 s. Multiply with it the speeds that data files give per 1/60 s.
inline float UsualFrames() { return 60 * engine::Time::Frame(); }
