#include "games/adventure/play/way_ahead.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include <algorithm>
#include <cmath>

namespace adventure {

// How far he sees, and a jump takes him, in units.
constexpr float SeesWalls = 1.2f, SeesBrinks = 1.6f, SeesDangers = 3, Deepest = 30;
constexpr float JumpRises = 3.2f, JumpCovers = 4.5f;

static CastHit Ground(Point from, Point direction, float length)
{
    return Physics::Ray(from, direction, length, {GameManager::Instance->groundLayer, &Hero().Owner(), false});
}
static CastHit GroundBelow(Point feet) { return Ground(feet + Point{0, 0.3f}, {0, -1}, Deepest); }
static bool IsFirm(const CastHit& ground)
{
    const IFleeting* fleeting = ground ? ground._object->Get<IFleeting>() : nullptr;
    return ground && (!fleeting || fleeting->WaitsForRider());
}
static bool Travels(const CastHit& ground)
{
    return ground && !IsFirm(ground) && ground._object->Get<RaycastController>();
}
static bool Falls(const CastHit& ground) { return ground && !IsFirm(ground) && !Travels(ground); }

/// Animals go away, or are jumped on.
static bool IsPrickly(Point middle, Point size)
{
    return std::ranges::any_of(Physics::InBox(middle, size), [](const CastHit& hit) {
        return hit._object->Get<IHurting>() && !IsOnLayer(*hit._object, "Enemies");
    });
}

/// How far the next firm ground goes that a jump over the obstacle can reach.
static float FindLand(Point feet, float obstacle)
{
    constexpr float Step = 0.1f, Enough = 4;
    const auto isGood = [&](float x) {
        const CastHit top = Ground({x, feet._y + JumpRises}, {0, -1}, Deepest);
        return IsFirm(top) && top._distance > 0 && !IsPrickly(top._point.Flat() + Point{0, 0.5f}, {0.8f, 0.8f});
    };
    const float farthest = feet._x + obstacle + JumpCovers;
    float x = feet._x + obstacle + 2 * Step;
    while (x < farthest && !isGood(x))
        x += Step;
    if (x >= farthest)
        return INFINITY;
    for (const float enough = x + Enough; x < enough && isGood(x);)
        x += Step;
    return x - Step;
}

static CastHit FindWall(Point feet)
{
    constexpr float Steep = 0.98f; // he runs up whatever isn't
    for (const float height : {0.3f, 0.8f})
        if (const CastHit hit = Ground(feet + Point{0, height}, {1, 0}, SeesWalls))
            if (hit._normal._x < -Steep && !IsCalled(*hit._object, "Through"))
                return hit;
    return {};
}

static bool IsGate(const CastHit& wall) { return wall._object->GetAbove<IObstacle>(); }

/// A mushroom.
static bool Throws(const CastHit& wall)
{
    const IStandOnEvent* reacting = wall._object->Get<IStandOnEvent>();
    return reacting && reacting->Throws();
}

static bool IsHigh(Point feet, float wall)
{
    const CastHit top = Ground(feet + Point{wall + 0.3f, JumpRises}, {0, -1}, JumpRises);
    return top && top._distance == 0;
}

static float DistanceTo(bool (*isThere)(const CastHit& ground), Point feet, float sees)
{
    constexpr float Step = 0.1f;
    for (float away = 0; away < sees; away += Step)
        if (isThere(GroundBelow(feet + Point{away, 0})))
            return away - Step;
    return INFINITY;
}

static float DistanceToDanger(Point feet, bool isAnimal)
{
    float nearest = INFINITY;
    if (Hero().GodMode)
        return nearest;
    for (const CastHit& hit : Physics::InBox(feet + Point{SeesDangers / 2, 0.5f}, {SeesDangers, 0.8f}))
        if (const float away = hit._object->WorldPosition()._x - feet._x;
            away > 0 && hit._object->Get<IHurting>() && IsOnLayer(*hit._object, "Enemies") == isAnimal)
            nearest = std::min(nearest, away);
    return nearest;
}

WayAhead WayAhead::Look()
{
    constexpr float BeforeBrinks = 0.4f, BeforeThorns = 1.2f; // he should jump
    constexpr float BeforeAnimals = 2.6f;                     // which come nearer, until a child has jumped
    const Point feet = PlaceOf(Hero());
    const CastHit side = FindWall(feet);
    const float wall = side ? side._distance : INFINITY;
    if (const float animal = DistanceToDanger(feet, true); animal < wall)
        return {Animal, feet._x + animal - BeforeAnimals, INFINITY};

    const CastHit below = GroundBelow(feet);
    const float end = DistanceTo([](const CastHit& ground) { return !ground; }, feet, SeesBrinks);
    if (Travels(below)) // he waits until it has arrived
        return std::min(end, wall) == INFINITY ? WayAhead{}
                                               : WayAhead{Brink, feet._x + std::min(end, wall), INFINITY, true};
    if (Falls(below))
        return {Hurry};

    const float brink = DistanceTo([](const CastHit& ground) { return !IsFirm(ground); }, feet, SeesBrinks);
    const float thorns = DistanceToDanger(feet, false), next = std::min(brink, thorns);
    if (wall < next && Throws(side)) // he should come down on it, and run on
        return {HighWall, INFINITY, side._object->WorldPosition()._x};
    if (wall < next)
        return {IsHigh(feet, wall) ? HighWall : Wall, INFINITY, INFINITY, IsGate(side)};
    if (next == INFINITY)
        return {DistanceTo(&Falls, feet, SeesDangers) < INFINITY ? Hurry : Free};
    const float land = FindLand(feet, next);
    const bool isLand = land < INFINITY;
    if (!isLand && brink < thorns && end > brink) // there is some way over it
        return {Hurry};
    const float room = std::min(brink - BeforeBrinks, thorns - BeforeThorns);
    return {Brink, feet._x + std::max(room, 0.0f), land, !isLand && end < INFINITY};
}

}
