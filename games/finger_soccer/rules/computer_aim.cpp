#include "computer_aim.h"
#include <cmath>
#include <optional>

namespace FingerSoccer {

size_t ChooseShooter(std::span<const Point> discs, Point ball)
{
    std::optional<size_t> best;
    for (size_t i = 0; i < discs.size(); ++i)
        if (discs[i]._x > ball._x + 1.5f && (!best || Distance(discs[i], ball) <= Distance(discs[*best], ball)))
            best = i;
    return best ? *best : size_t(Random::Whole(0, int(discs.size())));
}

Point AimInPlay(Point shooter, Point ball, Point goal, float offCentre)
{
    const float above = shooter._y - ball._y, apart = std::abs(above);
    if (apart <= 0.5f || AngleBetween(Point3(goal - shooter), Point3(ball - shooter)) <= 10)
        return ball;
    const float part = apart <= 1 ? 2.5f : apart <= 2 ? 2 : apart <= 3 ? 1.6f : 1.25f;
    // A shooter above the ball aims below the ball's centre. A shooter below the ball aims above the centre. This turns
    // the ball towards the goal.
    return ball - Point{0, std::copysign(offCentre / part, above)};
}

Point AimOfPenalty(Point ball, float offCentre)
{
    const float side = Random::Chance(0.5f) ? 1 : -1;
    return ball - Point{0, side * offCentre / Random::Number(1.55f, 4.75f)};
}

}
