#include "games/adventure/play/way_ahead.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include <algorithm>
#include <cmath>
#include <optional>

namespace adventure {

// How far he sees, in units.
constexpr float SeesWalls = 1.2f, SeesBrinks = 1.6f, SeesDangers = 3, Deepest = 30;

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

// ---- a jump ----

/// The next firm ground behind an obstacle that a jump can reach.
struct Land {
    float _from = INFINITY, _until = -INFINITY;
};

static Land FindLand(Point feet, float obstacle)
{
    constexpr float Step = 0.1f, JumpRises = 3.2f, JumpCovers = 4.5f, Enough = 4;
    const auto isGood = [&](float x) {
        const CastHit top = Ground({x, feet._y + JumpRises}, {0, -1}, Deepest);
        return IsFirm(top) && top._distance > 0 && !IsPrickly(top._point.Flat() + Point{0, 0.5f}, {0.8f, 0.8f});
    };
    Land land;
    for (float x = feet._x + obstacle + 2 * Step; x < feet._x + obstacle + JumpCovers && land._from == INFINITY;
         x += Step)
        if (isGood(x))
            land._from = x;
    for (float x = land._from; x < land._from + Enough && isGood(x); x += Step)
        land._until = x;
    return land;
}

/// Does a full jump from there end on that land, and touches nothing that hurts?
static bool IsGoodJump(Point feet, const Land& land)
{
    constexpr float Step = 0.04f, Longest = 1.6f; // seconds
    constexpr float HalfHero = 0.35f, Skin = 0.05f;
    for (float time = Step; time < Longest; time += Step) {
        const Point move = Hero().WayOfJump(time) - Hero().WayOfJump(time - Step);
        if (!Ground(feet + Point{0, 0.1f}, {1, 0}, HalfHero + move._x)) // else he slides along a wall
            feet._x = std::min(feet._x + move._x, land._until);
        if (move._y < 0 && Ground(feet + Point{0, Skin}, {0, -1}, Skin - move._y))
            return feet._x >= land._from;
        feet._y += move._y;
        if (IsPrickly(feet + Point{0, 0.5f}, {0.8f, 0.9f}))
            return false;
    }
    return false;
}

/// The middle of the last stretch, so far from him. It may begin behind him.
static std::optional<float> RoomToJump(Point feet, float room, const Land& land)
{
    constexpr float Step = 0.2f, Behind = 2;
    std::optional<float> last;
    float first = 0;
    for (float away = std::max(room, 0.0f); away > -Behind; away -= Step)
        if (IsGoodJump(feet + Point{away, 0}, land)) {
            last = last.value_or(away);
            first = away;
        } else if (last)
            break;
    return last && *last >= 0 ? std::optional(std::max((first + *last) / 2, 0.0f)) : std::nullopt;
}

// ---- what there is ----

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
    constexpr float JumpRises = 3.2f;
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
    constexpr float BesideThorns = 0.8f, BeforeAnimals = 2.6f; // which come nearer, until a child has jumped
    const Point feet = PlaceOf(Hero());
    const CastHit side = FindWall(feet);
    const float wall = side ? side._distance : INFINITY;
    if (const float animal = DistanceToDanger(feet, true); animal < wall)
        return {Animal, animal, feet._x + animal - BeforeAnimals, INFINITY};

    const CastHit below = GroundBelow(feet);
    const float end = DistanceTo([](const CastHit& ground) { return !ground; }, feet, SeesBrinks);
    if (Travels(below)) // he waits until it has arrived
        return std::min(end, wall) == INFINITY ? WayAhead{}
                                               : WayAhead{Brink, end, feet._x + std::min(end, wall), INFINITY, true};
    if (Falls(below))
        return {Hurry};

    const float brink = DistanceTo([](const CastHit& ground) { return !IsFirm(ground); }, feet, SeesBrinks);
    const float thorns = DistanceToDanger(feet, false), next = std::min(brink, thorns);
    if (wall < next && Throws(side)) // he should come down on it, and run on
        return {HighWall, wall, INFINITY, side._object->WorldPosition()._x};
    if (wall < next)
        return {IsHigh(feet, wall) ? HighWall : Wall, wall, INFINITY, INFINITY, IsGate(side)};
    if (next == INFINITY)
        return {DistanceTo(&Falls, feet, SeesDangers) < INFINITY ? Hurry : Free};
    const float room = std::min(brink, thorns - BesideThorns);
    const Land land = FindLand(feet, next);
    const std::optional<float> place = RoomToJump(feet, room, land);
    if (!place && brink < thorns && end > brink) // there is some way over it
        return {Hurry};
    const bool isLand = land._from < INFINITY;
    return {Brink, next, feet._x + place.value_or(std::max(room, 0.0f)), isLand ? land._until : INFINITY,
            !isLand && end < INFINITY};
}

}
