#pragma once
#include "engine/core.h"
#include <span>

namespace FingerSoccer {

// How the computer plays. It attacks towards the left. `size` is how far from the ball's centre its shot may hit the
// ball.

size_t ChooseShooter(std::span<const Point> discs, Point ball); // the nearest disc behind the ball, or else any disc
Point AimInPlay(Point shooter, Point ball, Point goal, float size);
Point AimOfPenalty(Point ball, float size);

}
