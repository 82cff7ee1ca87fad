#include "engine/physics/physics.h"
#include "engine/physics/physics_world.h"
#include "flat.h"
#include <algorithm>
#include <cmath>

namespace engine {

// Runs a physics step in Box2D, collects the contacts, and writes the new places into the objects.

Point3 FlatSpace::Gravity() const { return Physics::Gravity; }

void FlatSpace::Solve(float seconds)
{
    const bool isCrowd = PhysicsWorld::Family() == PhysicsFamily::Crowd;
    _world.SetContinuousPhysics(!isCrowd);
    const b2Vec2 gravity = ToSolver(Physics::Gravity, _scale);
    _world.SetGravity(gravity);
    const int parts = std::clamp(int(std::ceil(seconds * std::sqrt(200 * gravity.Length()))), 1, 20);
    _substep = seconds / parts;

    for (int i = 0; i < parts; ++i)
        _world.Step(_substep, 8, 3);
    _world.ClearForces();

    CollectTouching();
}

void FlatSpace::WriteBack(Part& part)
{
    Object& object = *part._object;
    const b2Transform& solved = Of(part).GetTransform();
    const Point at = FromSolver(solved.p, _scale);
    const Matrix& parent = object.Parent()->WorldMatrix();
    const Point x = parent._x.Flat(), y = parent._y.Flat();
    const float area = Cross(x, y);
    if (std::fabs(area) < 1e-9f)
        return; // the parent is flattened: no place below it can be calculated
    const auto seen = [&](Point way) { return Point{Cross(way, y) / area, Cross(x, way) / area}; };
    // Turn the object about z until its x axis points where the solver wants it. Its turns about x and y stay.
    const Turn old = object.Rotation();
    const Point axis = (old * Point3{1, 0, 0}).Flat(), wanted = seen({solved.q.c, solved.q.s});
    if (old._x == 0 && old._y == 0)
        object.SetRotation(TurnOf(Direction(wanted)));
    else if (Length(axis) > 1e-6f)
        object.SetRotation(TurnAround({0, 0, 1}, DegreesOf(wanted) - DegreesOf(axis)) * old);
    const float z = object.Position()._z;
    const Point place = seen(at - parent._at.Flat() - parent._z.Flat() * z);
    object.SetPosition({place._x, place._y, z});
    part._version = object.PlaceVersion();
}

// ---- contacts ----

bool FlatSpace::ShouldCollide(b2Fixture* a, b2Fixture* b)
{
    return Meet(_slots[a->GetUserData().pointer], _slots[b->GetUserData().pointer]);
}

static Point3 NormalOf(b2Contact& contact, b2WorldManifold& where)
{
    contact.GetWorldManifold(&where);
    return Point{where.normal.x, where.normal.y};
}

void FlatSpace::BeginContact(b2Contact* contact)
{
    b2Fixture &a = *contact->GetFixtureA(), &b = *contact->GetFixtureB();
    const int slot = int(a.GetUserData().pointer), other = int(b.GetUserData().pointer);
    const float bounce = BounceOf(*_slots[slot]._collider, *_slots[other]._collider);
    contact->SetFriction(FrictionOf(*_slots[slot]._collider, *_slots[other]._collider));
    contact->SetRestitution(bounce);
    b2WorldManifold where;
    const Point3 normal = NormalOf(*contact, where);
    // Slow bodies must not bounce on their floor, or they would never come to rest. The threshold is the speed from
    // which a body bounces.
    const float pull = std::fabs(b2Dot(_world.GetGravity(), where.normal));
    const float oneFall = 1.2f * pull * _substep; // a bit more than the speed that a falling body gains in a substep
    contact->SetRestitutionThreshold(bounce > 0.99f ? 0 : oneFall * std::max(bounce / (1 - bounce), 1.0f));
    if (!HearsCollisions(slot) && !HearsCollisions(other))
        return;
    const b2Vec2 speed = b.GetBody()->GetLinearVelocityFromWorldPoint(where.points[0]) -
                         a.GetBody()->GetLinearVelocityFromWorldPoint(where.points[0]);
    Touched(slot, other, FromSolver(where.points[0], _scale), normal, FromSolver(speed, _scale));
}

void FlatSpace::CollectTouching()
{
    for (b2Contact* contact = _world.GetContactList(); contact; contact = contact->GetNext()) {
        if (!contact->IsTouching())
            continue;
        const int slot = int(contact->GetFixtureA()->GetUserData().pointer);
        const int other = int(contact->GetFixtureB()->GetUserData().pointer);
        if (!HearsCollisions(slot) && !HearsCollisions(other))
            continue;
        b2WorldManifold where;
        const Point3 normal = NormalOf(*contact, where);
        Touched(slot, other, FromSolver(where.points[0], _scale), normal, {});
    }
}

}
