#pragma once
#include "engine/scene/time.h"

/// How many frames of 1/60 s the last one stands for, where data say what happens in a frame.
inline float UsualFrames() { return 60 * engine::Time::Frame(); }
