#include "games/adventure/base/controller_2d.h"
#include <cmath>
#include <numbers>

namespace adventure {

COMPONENT(Controller2D);

static float Radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }

/// Rounded to hundredths of a degree, so that one slope always has one angle.
static float SlopeOf(const CastHit& hit) { return std::round(AngleBetween(hit._normal, Point3{0, 1, 0}) * 100) / 100; }

static bool IsThrough(const CastHit& hit)
{
    static const Name through = "Through";
    return IsCalled(*hit._object, through);
}

static bool IsHiddenBox(const CastHit& hit)
{
    static const Name hiddenBox = "HiddenBox";
    const IBox* box = IsCalled(*hit._object, hiddenBox) ? hit._object->Get<IBox>() : nullptr;
    return box && !box->IsRevealed();
}

void RaycastController::UpdateRaycastOrigins()
{
    const Point skin{skinWidth, skinWidth};
    const Point low = Box().BoundsMin().Flat() + skin, high = Box().BoundsMax().Flat() - skin;
    raycastOrigins = {{low._x, high._y}, high, low, {high._x, low._y}};
    _horizontalRayCount = std::max(_horizontalRayCount, 2);
    _verticalRayCount = std::max(_verticalRayCount, 2);
}

Point RaycastController::SideRayOrigin(float direction, int ray) const
{
    const float part = float(ray) / float(_horizontalRayCount - 1);
    const Origins& at = raycastOrigins;
    return direction < 0 ? Lerp(at.bottomLeft, at.topLeft, part) : Lerp(at.bottomRight, at.topRight, part);
}

Point RaycastController::UprightRayOrigin(float direction, int ray) const
{
    const float part = float(ray) / float(_verticalRayCount - 1);
    const Origins& at = raycastOrigins;
    return direction < 0 ? Lerp(at.bottomLeft, at.bottomRight, part) : Lerp(at.topLeft, at.topRight, part);
}

CastHits Controller2D::Cast(Point from, Point direction, float length, LayerMask mask) const
{
    return Physics::RayAll(from, direction, length, {mask, &Owner(), false});
}

void Controller2D::Move(Point step, Point input, bool standingOnPlatform)
{
    UpdateRaycastOrigins();
    CollisionInfo& met = collisions;
    met.above = met.below = met.left = met.right = met.climbingSlope = met.descendingSlope = false;
    met.hitLeft = met.hitRight = nullptr;
    met.slopeAngleOld = met.slopeAngle;
    met.slopeAngle = 0;
    met.velocityOld = step;
    playerInput = input;

    if (step._x != 0)
        met.faceDir = Sign(step._x);
    if (HandlePhysic && step._y < 0)
        DescendSlope(step);
    if (HandlePhysic && horizontalCollide)
        CollideSideways(step);
    if (HandlePhysic && step._y != 0)
        CollideUpright(step);
    if (met.left || met.right)
        step._x = 0;
    MoveBy(*this, step);
    met.below = met.below || standingOnPlatform;
}

void Controller2D::CollideSideways(Point& step)
{
    const float direction = collisions.faceDir;
    const LayerMask mask = useSeparateHorizontal ? collisionMasHorizontal : collisionMask;
    float length = std::abs(step._x) < skinWidth ? 5 * skinWidth : std::abs(step._x) + skinWidth;
    for (int ray = 0; ray < _horizontalRayCount; ++ray)
        for (const CastHit& hit : Cast(SideRayOrigin(direction, ray), {direction, 0}, length, mask)) {
            if (hit._distance == 0 || IsThrough(hit) || IsHiddenBox(hit))
                continue;
            const bool isWall = SlopeOf(hit) > _maxClimbAngle;
            if (ray == 0 && !isWall)
                MeetSlope(step, hit);
            if (collisions.climbingSlope && !isWall)
                break;
            step._x = (hit._distance - skinWidth) * direction;
            length = hit._distance;
            if (collisions.climbingSlope)
                step._y = std::tan(Radians(collisions.slopeAngle)) * std::abs(step._x);
            (direction < 0 ? collisions.left : collisions.right) = true;
            (direction < 0 ? collisions.hitLeft : collisions.hitRight) = hit._object;
            collisions.ClosestHit = {hit._object, hit._point.Flat(), hit._normal.Flat()};
            break;
        }
}

void Controller2D::MeetSlope(Point& step, const CastHit& hit)
{
    const float angle = SlopeOf(hit);
    if (collisions.descendingSlope) {
        collisions.descendingSlope = false;
        step = collisions.velocityOld;
    }
    const float gap = angle != collisions.slopeAngleOld ? (hit._distance - skinWidth) * collisions.faceDir : 0;
    const float along = step._x - gap, rise = std::sin(Radians(angle)) * std::abs(along);
    if (step._y > rise)
        return;
    step = {std::cos(Radians(angle)) * along + gap, rise};
    collisions.below = collisions.climbingSlope = true;
    collisions.slopeAngle = angle;
    collisions.hitBelowObj = hit._object;
}

bool Controller2D::PassesUpright(const CastHit& hit, float direction)
{
    if (!IsThrough(hit))
        return direction < 0 && IsHiddenBox(hit);
    if (direction > 0 || hit._distance == 0 || collisions.fallingThroughPlatform)
        return true;
    if (playerInput._y != -1)
        return false;
    collisions.fallingThroughPlatform = true;
    After(0.1f, [this] { ResetFallingThroughPlatform(); });
    return true;
}

void Controller2D::CollideUpright(Point& step)
{
    const float direction = Sign(step._y);
    float length = std::abs(step._y) + skinWidth;
    for (int ray = 0; ray < _verticalRayCount; ++ray) {
        const Point from = UprightRayOrigin(direction, ray) + Point{step._x, 0};
        for (const CastHit& hit : Cast(from, {0, direction}, length, collisionMask)) {
            if (PassesUpright(hit, direction))
                continue;
            step._y = (hit._distance - skinWidth) * direction;
            length = hit._distance;
            if (collisions.climbingSlope && collisions.slopeAngle > 0)
                step._x = step._y / std::tan(Radians(collisions.slopeAngle)) * Sign(step._x);
            collisions.below = direction < 0;
            collisions.above = direction > 0;
            collisions.ClosestHit = {hit._object, hit._point.Flat(), hit._normal.Flat()};
            collisions.hitBelowObj = direction < 0 ? hit._object : nullptr;
            collisions.hitAboveObj = direction > 0 ? hit._object : nullptr;
            break;
        }
    }
    if (collisions.climbingSlope)
        MeetNextSlope(step);
}

void Controller2D::MeetNextSlope(Point& step)
{
    const float direction = Sign(step._x);
    const Point from = SideRayOrigin(direction, 0) + Point{0, step._y};
    for (const CastHit& hit : Cast(from, {direction, 0}, std::abs(step._x) + skinWidth, collisionMask))
        if (!IsThrough(hit) && SlopeOf(hit) != collisions.slopeAngle) {
            step._x = (hit._distance - skinWidth) * direction;
            collisions.slopeAngle = SlopeOf(hit);
            return;
        }
}

void Controller2D::DescendSlope(Point& step)
{
    const float direction = Sign(step._x), along = std::abs(step._x);
    const float deepest = std::tan(Radians(std::min(_maxDescendAngle, 89.0f))) * along + 2 * skinWidth;
    for (const CastHit& hit : Cast(SideRayOrigin(-direction, 0), {0, -1}, deepest, collisionMask)) {
        const float angle = SlopeOf(hit);
        if (angle <= 0 || angle > _maxDescendAngle || Sign(hit._normal._x) != direction ||
            hit._distance - skinWidth > std::tan(Radians(angle)) * along)
            continue;
        step = {std::cos(Radians(angle)) * along * direction, step._y - std::sin(Radians(angle)) * along};
        collisions.slopeAngle = angle;
        collisions.descendingSlope = collisions.below = true;
        collisions.hitBelowObj = hit._object;
        return;
    }
}

bool Controller2D::isGrounedAhead(bool isFacingRight)
{
    UpdateRaycastOrigins();
    return !Cast(SideRayOrigin(isFacingRight ? 1 : -1, 0), {0, -1}, _checkGroundAheadLength, collisionMask).empty();
}

}
