#pragma once
#include "engine/core.h"
#include <span>

namespace FingerSoccer {

// How the computer plays. It attacks towards the left.

// Returns the index of the disc that should shoot: the disc nearest to the ball. Discs count only if they are more than
// 1.5 units to the right of the ball. If there is no such disc, returns a random index.
size_t ChooseShooter(std::span<const Point> discs, Point ball);

// These two functions return the point to shoot at. To steer the ball, this point is often beside the ball's centre.
// The larger `offCentre` is, the further the point is from the centre.
Point AimInPlay(Point shooter, Point ball, Point goal, float offCentre);
Point AimOfPenalty(Point ball, float offCentre);

}
