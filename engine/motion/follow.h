#pragma once
#include "engine/scene/space.h"

namespace engine {

// For movements that a game calculates itself, frame by frame. Simpler functions for this are Towards() and LerpAngle()
// in engine/scene/space.h.

/// Moves a value smoothly to a goal. Call this in each frame: it returns the new value. The movement starts slowly,
/// gets faster, then slows down, and never goes beyond the goal.
/// - speed: the present speed; start with 0, and pass the same variable in each call
/// - time: after this many seconds, about 60 % of the way is done; after twice as many, 90 %
/// - frame: seconds since the last call
/// - fastest: the highest speed allowed
float Glide(float value, float goal, float& speed, float time, float frame, float fastest = 1e30f);
Point3 Glide(Point3 value, Point3 goal, Point3& speed, float time, float frame, float fastest = 1e30f);

}
