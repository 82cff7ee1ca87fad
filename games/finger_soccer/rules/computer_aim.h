#pragma once
#include "engine/core.h"
#include <span>

namespace FingerSoccer {

// How the computer plays. It attacks towards the left.

// Returns the index of the disc that should shoot. This is the nearest disc that is well to the right of the ball. If
// there is none, it is a random disc.
size_t ChooseShooter(std::span<const Point> discs, Point ball);

// These two functions return the point to shoot at. To steer the ball, this point is often beside the ball's centre.
// The larger `offCentre` is, the further the point is from the centre.
Point AimInPlay(Point shooter, Point ball, Point goal, float offCentre);
Point AimOfPenalty(Point ball, float offCentre);

}
