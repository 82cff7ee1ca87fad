#include "engine/physics/body.h"
#include "flat.h"
#include <cmath>

namespace engine {

// Functions of all bodies, then those of flat bodies. If a hidden body is given a speed, it starts with that speed when
// it is shown. Speeds and forces that are NaN or infinite are ignored, because Box2D would abort.

COMPONENT(Body);

void AnyBody::OnEnable() { Space::Of(IsFlat()).Join(*this); }
void AnyBody::OnDisable() { Space::Of(IsFlat()).Leave(*this); }

void AnyBody::Change()
{
    if (Part* part = Solved())
        part->_stale = true;
}
void AnyBody::SetKind(BodyKind kind)
{
    if (_kind == kind)
        return;
    _kind = kind;
    Change();
}
void AnyBody::SetMass(float mass)
{
    _mass = mass;
    Change();
}
void AnyBody::SetDrag(float drag)
{
    _drag = drag;
    Change();
}
void AnyBody::SetSpinDrag(float drag)
{
    _spinDrag = drag;
    Change();
}
void AnyBody::SetGravity(float factor)
{
    _gravity = factor;
    Change();
    Wake();
}
void AnyBody::SetFast(bool fast)
{
    _fast = fast;
    Change();
}
void AnyBody::SetNeverSleeps(bool never)
{
    _neverSleeps = never;
    Change();
    Wake();
}
bool AnyBody::IsAsleep() const { return !Solved() || !Space::Of(IsFlat()).IsAwake(*Solved()); }
void AnyBody::Sleep()
{
    if (Solved())
        Space::Of(IsFlat()).Wake(*Solved(), false);
}
void AnyBody::Wake()
{
    if (Solved())
        Space::Of(IsFlat()).Wake(*Solved(), true);
}

// ---- flat ----

namespace {
FlatSpace& Flat() { return static_cast<FlatSpace&>(Space::Flat()); }
float Units() { return Flat().UnitsPerMetre(); }
constexpr float Degrees = 180 / b2_pi;

/// The solver's body, ready for a push; null if forces can't move it now.
b2Body* Pushed(Part* part, Point push = {})
{
    if (!part || !part->IsDynamic() || !std::isfinite(Length(push)))
        return nullptr;
    Flat().Ready(*part);
    return &FlatSpace::Of(*part);
}
b2Body* Forced(Part* part, Point push) { return Time::Scale == 0 ? nullptr : Pushed(part, push); }
b2Vec2 Seen(const b2Body& body, Point force) { return body.GetWorldVector({force._x, force._y}); }
}

Point Body::Velocity() const
{
    return Solved() ? FromSolver(FlatSpace::Of(*Solved()).GetLinearVelocity(), Units()) : _startVelocity;
}
void Body::SetVelocity(Point velocity)
{
    if (!std::isfinite(Length(velocity)))
        return;
    if (!Solved())
        _startVelocity = velocity;
    else if (IsDynamic())
        FlatSpace::Of(*Solved()).SetLinearVelocity(ToSolver(velocity, Units()));
    else
        Solved()->GiveSpeed(velocity, Solved()->_spin);
}
float Body::Spin() const { return Solved() ? FlatSpace::Of(*Solved()).GetAngularVelocity() * Degrees : _startSpin; }
void Body::SetSpin(float spin)
{
    if (!std::isfinite(spin))
        return;
    if (!Solved())
        _startSpin = spin;
    else if (IsDynamic())
        FlatSpace::Of(*Solved()).SetAngularVelocity(spin / Degrees);
    else
        Solved()->GiveSpeed(Solved()->_velocity, {0, 0, spin});
}
Point Body::VelocityAt(Point place) const
{
    if (!Solved())
        return _startVelocity;
    const b2Body& body = FlatSpace::Of(*Solved());
    return FromSolver(body.GetLinearVelocityFromWorldPoint(ToSolver(place, Units())), Units());
}

void Body::AddForce(Point force)
{
    if (b2Body* body = Forced(Solved(), force))
        body->ApplyForceToCenter(ToSolver(force, Units()), true);
}
void Body::AddForceAt(Point force, Point place)
{
    if (b2Body* body = Forced(Solved(), force))
        body->ApplyForce(ToSolver(force, Units()), ToSolver(place, Units()), true);
}
void Body::AddOwnForce(Point force)
{
    if (b2Body* body = Forced(Solved(), force))
        body->ApplyForceToCenter((1 / Units()) * Seen(*body, force), true);
}
void Body::AddTorque(float torque)
{
    if (b2Body* body = Forced(Solved(), {torque, 0}))
        body->ApplyTorque(torque / (Units() * Units()), true);
}
void Body::AddImpulse(Point impulse)
{
    if (b2Body* body = Pushed(Solved(), impulse))
        body->ApplyLinearImpulseToCenter(ToSolver(impulse, Units()), true);
}
void Body::AddImpulseAt(Point impulse, Point place)
{
    if (b2Body* body = Pushed(Solved(), impulse))
        body->ApplyLinearImpulse(ToSolver(impulse, Units()), ToSolver(place, Units()), true);
}
void Body::AddSpinImpulse(float impulse)
{
    if (b2Body* body = Pushed(Solved(), {impulse, 0}))
        body->ApplyAngularImpulse(impulse / (Units() * Units()), true);
}

void Body::SetTurnLocked(bool locked)
{
    _turnLocked = locked;
    Change();
}
void Body::SetMassCentre(Point centre)
{
    _massCentre = centre;
    _hasMassCentre = true;
    Change();
}

}
