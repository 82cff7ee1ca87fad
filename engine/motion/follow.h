#pragma once
#include "engine/scene/space.h"

namespace engine {

// Movements that a game drives itself, once a frame. Towards() and LerpAngle() are in engine/scene/space.h.

/// Follows like a damped spring: gathers speed, slows down, never overshoots. The caller keeps `speed` from call to
/// call. `time` is about how long it takes; a frame time of 0 leaves everything as it is.
float Glide(float value, float goal, float& speed, float time, float frame, float fastest = 1e30f);
Point3 Glide(Point3 value, Point3 goal, Point3& speed, float time, float frame, float fastest = 1e30f);

}
