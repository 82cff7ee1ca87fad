#pragma once
#include "engine/physics/flat/colliders.h"
#include "games/adventure/base/contract.h"

namespace adventure {

/// A box that looks for obstacles with rays. The rays begin inside the box, skinWidth away from its edge.
class RaycastController : public Component {
public:
    static constexpr float skinWidth = 0.015f;
    struct Origins {
        Point topLeft, topRight, bottomLeft, bottomRight;
    };
    void UpdateRaycastOrigins();
    BoxCollider& Box() const { return boxcollider ? *boxcollider : *Get<BoxCollider>(); }

    LayerMask collisionMask;
    LayerMask collisionMasHorizontal;
    bool useSeparateHorizontal = false;
    bool horizontalCollide = true;
    Ref<BoxCollider> boxcollider; // if empty, the BoxCollider of the same object is used
    Origins raycastOrigins;

protected:
    Point SideRayOrigin(float direction, int ray) const;
    Point UprightRayOrigin(float direction, int ray) const;
    int _horizontalRayCount = 4, _verticalRayCount = 4;

    DESCRIBE(RaycastController, Component, collisionMask, collisionMasHorizontal, useSeparateHorizontal,
             horizontalCollide, boxcollider, _horizontalRayCount, _verticalRayCount)
};

/// Moves its object, such as the hero, as far as walls, floors and slopes allow, and notes what the object touched.
/// Triggers never stop the object. Two kinds of obstacles, known by their name or tag, stop it only from one side:
/// - "Through": a ledge. The hero can jump up through it and land on it.
/// - "HiddenBox": an invisible box. The hero only bumps into it when he jumps against it from below. After that, it is
///   visible and stops him from all sides.
class Controller2D final : public RaycastController {
public:
    struct Hit {
        Ref<Object> _object;
        Point _point, _normal;
    };
    struct CollisionInfo {
        bool above = false, below = false, left = false, right = false;
        bool climbingSlope = false, descendingSlope = false, fallingThroughPlatform = false;
        float slopeAngle = 0, slopeAngleOld = 0;
        float faceDir = 1;
        Point velocityOld;
        Hit ClosestHit;
        Ref<Object> hitBelowObj, hitAboveObj, hitLeft, hitRight;
    };

    void Move(Point step, bool standingOnPlatform = false) { Move(step, Point{}, standingOnPlatform); }
    void Move(Point step, Point input, bool standingOnPlatform = false);
    bool isGrounedAhead(bool isFacingRight);
    void ResetFallingThroughPlatform() { collisions.fallingThroughPlatform = false; }
    Object* Ground() const { return collisions.below ? collisions.hitBelowObj.Get() : nullptr; }

    CollisionInfo collisions;
    Point playerInput;
    bool HandlePhysic = true;

private:
    CastHits Cast(Point from, Point direction, float length, LayerMask mask) const;
    void CollideSideways(Point& step);
    void MeetSlope(Point& step, const CastHit& hit);
    void CollideUpright(Point& step);
    bool PassesUpright(const CastHit& hit, float direction);
    void MeetNextSlope(Point& step);
    void DescendSlope(Point& step);

    float _maxClimbAngle = 80, _maxDescendAngle = 80;
    float _checkGroundAheadLength = 0.35f;

    DESCRIBE(Controller2D, RaycastController, HandlePhysic, _maxClimbAngle, _maxDescendAngle, _checkGroundAheadLength)
};

}
