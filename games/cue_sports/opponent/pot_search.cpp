#include "pot_search.h"
#include "games/cue_sports/table/table.h"
#include <algorithm>
#include <cmath>

namespace CueSports {

constexpr float Touching = 2 * HelperFunctions::BallRadius; // between the middles of two balls

/// The distance to a circle; none if the way leads past it.
static std::optional<float> WayTo(Point3 from, Point3 way, Point3 middle, float radius)
{
    const Point3 to = middle - from;
    const float along = Dot(to, way), halfChordSquared = radius * radius - (Dot(to, to) - along * along);
    if (along <= 0 || halfChordSquared < 0)
        return {};
    return std::max(0.0f, along - std::sqrt(halfChordSquared));
}

bool PotSearch::IsClear(Point3 from, Point3 way, float length, const Ball& but) const
{
    return std::ranges::none_of(_balls, [&](const Ball& other) {
        return other._place != but._place && WayTo(from, way, other._place, Touching).value_or(length) < length;
    });
}

Point3 PotSearch::Facing(const Ball& ball, int step, bool clockWise) const
{
    const float degrees = float(clockWise ? step : -step) * _degreesInAStep;
    return TurnAround({0, 1, 0}, degrees) * Direction(ball._place - _cueBall);
}

const PotSearch::Guide* PotSearch::GuideAlong(const Ball& ball, Point3 way) const
{
    for (const Guide& guide : _guides)
        if (const auto length = WayTo(ball._place, way, guide._place, guide._radius))
            if (AngleBetween(way, guide._inwards) <= guide._widest && IsClear(ball._place, way, *length, ball))
                return &guide;
    return nullptr;
}

void PotSearch::TryFindingPottingAngleForBall(Pots& pots, const Ball& ball, bool clockWise) const
{
    constexpr float ThinnestCut = 0.4f; // the ball must get at least this part of the cue ball's speed
    for (int step = 0; step < _steps; ++step) {
        const Point3 aim = Facing(ball, step, clockWise);
        const auto length = WayTo(_cueBall, aim, ball._place, Touching);
        if (!length || !IsClear(_cueBall, aim, *length, ball))
            return;
        const Point3 way = Direction(ball._place - (_cueBall + aim * *length));
        if (Dot(way, aim) < ThinnestCut)
            return;
        const Guide* guide = GuideAlong(ball, way);
        if (guide && std::ranges::count(pots, guide->_place, &PotPosition::ShotPowerPosition) == 0)
            pots.push_back({step, _cueBall + aim * std::max(*length, Touching), guide->_place,
                            Distance(_cueBall, ball._place), Distance(_cueBall, guide->_place), ball._id});
    }
}

Pots PotSearch::GetPotentialPots(const std::vector<Ball>& wanted) const
{
    Pots pots;
    for (const Ball& ball : wanted)
        for (const bool clockWise : {true, false})
            TryFindingPottingAngleForBall(pots, ball, clockWise);
    return pots;
}

std::optional<Point3> PotSearch::TryHitting(const Ball& ball) const
{
    for (const bool clockWise : {true, false})
        for (int step = 0; step < _steps; ++step) {
            const Point3 aim = Facing(ball, step, clockWise);
            const auto length = WayTo(_cueBall, aim, ball._place, Touching);
            if (!length)
                break;
            if (IsClear(_cueBall, aim, *length, ball))
                return _cueBall + aim * std::max(*length, Touching);
        }
    return {};
}

}
