#include "engine/physics/physics.h"
#include "engine/physics/physics_world.h"
#include "flat.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

// The bodies and forms in Box2D. Box2D aborts on many values that games use, so the values are checked first.

FlatSpace::FlatSpace() : _world({0, 0})
{
    _world.SetAutoClearForces(false); // a force must act in all substeps of a physics step
    _world.SetContactListener(this);
    _world.SetContactFilter(this);
    _world.SetDestructionListener(this);
}

static float AngleOf(Turn turn) { return 2 * std::atan2(turn._z, turn._w); }

// ---- bodies ----

void FlatSpace::Make(Part& part)
{
    b2BodyDef definition;
    const Seat seat = SeatOf(*part._object, part._to);
    definition.position = ToSolver(seat._at.Flat(), _scale);
    definition.angle = AngleOf(seat._turn);
    definition.type = part.IsDynamic() ? b2_dynamicBody : b2_staticBody;
    definition.userData.pointer = reinterpret_cast<uintptr_t>(&part);
    b2Body* body = _world.CreateBody(&definition);
    part._solved = body;
    if (auto* own = static_cast<Body*>(part._body)) {
        own->_part = &part;
        own->SetVelocity(std::exchange(own->_startVelocity, {}));
        own->SetSpin(std::exchange(own->_startSpin, 0));
    }
}
void FlatSpace::Remove(Part& part) { _world.DestroyBody(&Of(part)); }

Seat FlatSpace::SolvedSeat(const Part& part) const
{
    const b2Body& body = Of(part);
    return {FromSolver(body.GetPosition(), _scale), TurnAround({0, 0, 1}, body.GetAngle() * 180 / b2_pi)};
}

Point3 FlatSpace::SolvedPlace(const Part& part) const { return FromSolver(Of(part).GetPosition(), _scale); }

void FlatSpace::Put(Part& part, const Seat& seat)
{
    b2Body& body = Of(part);
    body.SetTransform(ToSolver(seat._at.Flat(), _scale), AngleOf(seat._turn));
    if (part.IsDynamic())
        return body.SetAwake(true);
    body.SetLinearVelocity({0, 0});
    body.SetAngularVelocity(0);
}

void FlatSpace::Halt(Part& part)
{
    Of(part).SetLinearVelocity({0, 0});
    Of(part).SetAngularVelocity(0);
    Of(part).SetAwake(false);
}

void FlatSpace::Lead(Part& part, const Seat& seat, float seconds)
{
    b2Body& body = Of(part);
    if (body.GetType() == b2_staticBody)
        body.SetType(b2_kinematicBody);
    const float turn = std::remainder(AngleOf(seat._turn) - body.GetAngle(), 2 * b2_pi);
    body.SetLinearVelocity((1 / seconds) * (ToSolver(seat._at.Flat(), _scale) - body.GetPosition()));
    body.SetAngularVelocity(turn / seconds);
}

/// The solver doesn't wake sleeping bodies when their floor moves away.
void FlatSpace::WakeTouching(Part& part)
{
    for (b2ContactEdge* edge = Of(part).GetContactList(); edge; edge = edge->next)
        edge->other->SetAwake(true);
}

void FlatSpace::Settle(Part& part)
{
    const auto* own = static_cast<const Body*>(part._body);
    if (!own)
        return;
    b2Body& body = Of(part);
    const b2BodyType type = own->IsDynamic() ? b2_dynamicBody : b2_staticBody;
    if (own->IsDynamic() != (body.GetType() == b2_dynamicBody)) {
        WakeTouching(part);
        body.SetType(type);
        body.SetAwake(true);
    }
    body.SetLinearDamping(own->_drag);
    body.SetAngularDamping(own->_spinDrag);
    body.SetGravityScale(own->_gravity);
    body.SetFixedRotation(own->_turnLocked);
    body.SetBullet(own->_fast || PhysicsWorld::Family() == PhysicsFamily::Balls);
    body.SetSleepingAllowed(!own->_neverSleeps);
    if (!own->IsDynamic())
        return;
    SetMass(*own, body);
}

/// Calculated by ourselves: the solver's function aborts on solids far from the middle of their object.
void FlatSpace::SetMass(const Body& own, b2Body& body)
{
    PieceMass whole;
    for (const b2Fixture* solid = body.GetFixtureList(); solid; solid = solid->GetNext())
        whole.Add(MassOf(*solid->GetShape()));
    const bool isSolid = whole._area > 0;
    const float mass = own._massFromArea && isSolid ? own._mass * whole._area * _scale * _scale : own._mass;
    b2MassData data;
    data.mass = std::max(mass, 1e-6f);
    data.center = own._hasMassCentre ? ToSolver(own._massCentre, _scale) : b2Vec2{whole._middle._x, whole._middle._y};
    // without solids it turns as a box of one metre
    const float inertia = std::max(isSolid ? whole._inertia / whole._area : 1 / 6.0f, 1e-6f) * data.mass;
    const float arm = data.mass * b2Dot(data.center, data.center);
    data.I = std::max(inertia + arm, arm * 1.0001f); // the solver subtracts the arm again
    body.SetMassData(&data);
}

void FlatSpace::Wake(Part& part, bool awake) { Of(part).SetAwake(awake); }
bool FlatSpace::IsAwake(const Part& part) const { return Of(part).IsAwake(); }

/// Another game may have things of another size: then all bodies are made anew, at the same speed.
void FlatSpace::Prepare()
{
    const float scale = PhysicsWorld::TypicalSize();
    if (scale == _scale)
        return;
    for (Slot& slot : _slots)
        if (slot._collider) {
            DropSolid(slot);
            slot._solidStale = true;
        }
    const float factor = _scale / scale;
    _scale = scale;
    for (const std::unique_ptr<Part>& part : _parts) {
        const b2Vec2 velocity = Of(*part).GetLinearVelocity();
        const float spin = Of(*part).GetAngularVelocity();
        Remove(*part);
        Make(*part);
        Of(*part).SetLinearVelocity(factor * velocity);
        Of(*part).SetAngularVelocity(spin);
        part->_stale = true;
    }
}

// ---- solids ----

void FlatSpace::DropSolid(Slot& slot)
{
    for (int leaf = slot._leaf; leaf >= 0; leaf = _leaves[leaf]._next)
        for (b2Fixture*& solid : _pieces[leaf]._solids)
            if (solid) {
                b2Body& body = *solid->GetBody();
                Part& part = *reinterpret_cast<Part*>(body.GetUserData().pointer);
                part._stale = true;
                WakeTouching(part);
                body.DestroyFixture(solid);
                solid = nullptr;
            }
}

void FlatSpace::Bake(int place)
{
    Slot& slot = _slots[place];
    const Seat seat = SeatOf(*slot._part->_object, SolvedSeat(*slot._part));
    for (int leaf = slot._leaf; leaf >= 0; leaf = _leaves[leaf]._next)
        BakePiece(*slot._part, leaf, seat);
    const Box box = Bounds(slot);
    const Point3 size = box._max - box._min;
    slot._part->_size = std::max({slot._part->_size, size._x, size._y});
}

/// The solver refuses thin and tiny pieces.
static bool IsSolid(const FlatPiece& piece)
{
    constexpr float least = 2 * b2_linearSlop;
    if (piece._count < 3)
        return piece._count == 2 ? Distance(piece._points[0], piece._points[1]) > least : piece._radius > least / 4;
    float area = 0, length = 0;
    for (int i = 0; i < piece._count; ++i) {
        area += Cross(piece._points[i], piece._points[(i + 1) % piece._count]) / 2;
        length = std::max(length, Distance(piece._points[i], piece._points[0]));
    }
    return length > least && std::fabs(area) > least / 2 * length;
}

static bool IsSame(const FlatPiece& a, const FlatPiece& b)
{
    bool same = a._count == b._count && std::fabs(a._radius - b._radius) < 1e-5f;
    for (int i = 0; i < a.Stored() && same; ++i)
        same = Distance(a._points[i], b._points[i]) < 1e-4f;
    return same;
}

void FlatSpace::BakePiece(Part& part, int leaf, const Seat& seat)
{
    Piece& piece = _pieces[leaf];
    FlatPiece baked = piece._placed;
    const Turn back = Back(seat._turn);
    for (int i = 0; i < baked.Stored(); ++i)
        baked._points[i] = (back * (Point3(baked._points[i]) - seat._at)).Flat() / _scale;
    baked._radius /= _scale;
    const bool isSolid = _leaves[leaf]._node && IsSolid(baked);
    if (isSolid == (piece._solids[0] != nullptr) && (!isSolid || IsSame(baked, piece._baked)))
        return;
    piece._baked = baked;
    part._stale = true;
    WakeTouching(part);
    if (isSolid)
        return SetSolids(part, leaf);
    for (b2Fixture*& solid : piece._solids)
        if (solid)
            Of(part).DestroyFixture(std::exchange(solid, nullptr));
}

/// Gives the body a solid of this shape. If it has such a solid already, only the form changes, and contacts go on.
template <class Shape>
static void SetSolid(b2Body& body, b2Fixture*& solid, const Shape& shape, int slot)
{
    if (solid && solid->GetType() == shape.GetType()) {
        *static_cast<Shape*>(solid->GetShape()) = shape;
        body.SetTransform(body.GetPosition(), body.GetAngle());
        return body.SetAwake(true);
    }
    if (solid)
        body.DestroyFixture(solid);
    b2FixtureDef definition;
    definition.shape = &shape;
    definition.density = 0; // see SetMass
    definition.userData.pointer = uintptr_t(slot);
    solid = body.CreateFixture(&definition);
}

void FlatSpace::SetSolids(Part& part, int leaf)
{
    Piece& piece = _pieces[leaf];
    const FlatPiece& baked = piece._baked;
    b2Body& body = Of(part);
    const int slot = _leaves[leaf]._slot;
    b2Vec2 points[FlatPiece::Most];
    for (int i = 0; i < baked.Stored(); ++i)
        points[i] = {baked._points[i]._x, baked._points[i]._y};

    b2PolygonShape polygon;
    if (baked._count > 2) {
        polygon.Set(points, baked._count);
        polygon.m_radius += baked._radius;
        return SetSolid(body, piece._solids[0], polygon, slot);
    }
    if (baked._radius > 0) { // a circle, or a bar with two of them at its ends
        b2CircleShape circle;
        circle.m_radius = baked._radius;
        for (int i = 0; i < baked._count; ++i) {
            circle.m_p = points[i];
            SetSolid(body, piece._solids[i], circle, slot);
        }
        if (baked._count < 2)
            return;
        const b2Vec2 along = points[1] - points[0];
        polygon.SetAsBox(along.Length() / 2, baked._radius, 0.5f * (points[0] + points[1]),
                         std::atan2(along.y, along.x));
        return SetSolid(body, piece._solids[2], polygon, slot);
    }
    // In Box2D, things roll smoothly over the corners of a line only if its edges are one-sided. Things can touch the
    // line from both sides, so there are two edges.
    b2EdgeShape edge;
    edge.SetOneSided(points[2], points[0], points[1], points[3]);
    SetSolid(body, piece._solids[0], edge, slot);
    edge.SetOneSided(points[3], points[1], points[0], points[2]);
    SetSolid(body, piece._solids[1], edge, slot);
}

}
