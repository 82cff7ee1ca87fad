#pragma once
#include "engine/scene/space.h"

namespace engine {

// For movements that a game calculates itself, frame by frame. Simpler functions for this are Towards() and LerpAngle()
// in engine/scene/space.h.

/// Returns the next value on a smooth way from `value` to `goal`: it gets faster, then slower, and never goes beyond
/// the goal. The caller keeps `speed` from call to call. `time` is about how long the whole way takes, and `frame` the
/// time since the last call. If `frame` is 0, nothing changes.
float Glide(float value, float goal, float& speed, float time, float frame, float fastest = 1e30f);
Point3 Glide(Point3 value, Point3 goal, Point3& speed, float time, float frame, float fastest = 1e30f);

}
