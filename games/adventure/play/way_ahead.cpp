#include "games/adventure/play/way_ahead.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include <algorithm>
#include <cmath>

namespace adventure {

// So far he sees, in units. A jump rises four and covers nearly as many.
constexpr float SeesWalls = 1.2f, SeesBrinks = 1, SeesDangers = 3, JumpRises = 3.2f, JumpCovers = 3.8f;

static CastHit Ground(Point from, Point direction, float length)
{
    return Physics::Ray(from, direction, length, {GameManager::Instance->groundLayer, &Hero().Owner(), false});
}

static float DistanceToWall(Point feet)
{
    constexpr float Steep = 0.98f; // he runs up whatever isn't
    for (const float height : {0.3f, 0.8f})
        if (const CastHit hit = Ground(feet + Point{0, height}, {1, 0}, SeesWalls))
            if (hit._normal._x < -Steep && !IsCalled(*hit._object, "Through"))
                return hit._distance;
    return INFINITY;
}

static float DistanceToBrink(Point feet)
{
    constexpr float Deepest = 30;
    for (float away = 0; away < SeesBrinks; away += 0.1f)
        if (!Ground(feet + Point{away, 0.3f}, {0, -1}, Deepest))
            return away;
    return INFINITY;
}

static bool IsLandBehind(Point brink)
{
    for (float away = 0.5f; away < JumpCovers; away += 0.25f)
        if (Ground(brink + Point{away, JumpRises}, {0, -1}, 30))
            return true;
    return false;
}

static float DistanceToDanger(Point feet)
{
    float nearest = INFINITY;
    for (const CastHit& hit : Physics::InBox(feet + Point{SeesDangers / 2, 0.5f}, {SeesDangers, 0.8f}))
        if (const float away = hit._object->WorldPosition()._x - feet._x; hit._object->Get<IHurting>() && away > 0)
            nearest = std::min(nearest, away);
    return nearest;
}

WayAhead WayAhead::Look()
{
    const Point feet = PlaceOf(Hero());
    const WayAhead things[] = {
        {Wall, DistanceToWall(feet)}, {Brink, DistanceToBrink(feet)}, {Danger, DistanceToDanger(feet)}};
    WayAhead first = *std::ranges::min_element(things, {}, &WayAhead::_distance);
    if (first._distance == INFINITY)
        return {};
    first._isClosed = first._kind == Brink && !IsLandBehind(feet + Point{first._distance, 0});
    return first;
}

}
