#include "deep.h"
#include <cmath>

namespace engine {

// Operations of deep bodies. NaN and infinity are ignored: one such place would spoil the whole world.

COMPONENT(Body3);

namespace {
constexpr float Degrees = SIMD_DEGS_PER_RAD;

btRigidBody* Pushed(Part* part, Point3 push)
{
    if (!part || !part->IsDynamic() || !std::isfinite(Length(push)))
        return nullptr;
    Space::Deep().Ready(*part);
    btRigidBody& body = DeepSpace::Of(*part)._body;
    body.activate(true);
    return &body;
}
btRigidBody* Forced(Part* part, Point3 push) { return Time::Scale == 0 ? nullptr : Pushed(part, push); }
btVector3 Arm(const btRigidBody& body, Point3 place) { return ToBullet(place) - body.getWorldTransform().getOrigin(); }
}

Point3 Body3::Velocity() const
{
    return Solved() ? FromBullet(DeepSpace::Of(*Solved())._body.getLinearVelocity()) : _startVelocity;
}
void Body3::SetVelocity(Point3 velocity)
{
    if (!std::isfinite(Length(velocity)))
        return;
    if (!Solved())
        _startVelocity = velocity;
    else if (!IsDynamic())
        Solved()->GiveSpeed(velocity, Solved()->_spin);
    else {
        btRigidBody& body = DeepSpace::Of(*Solved())._body;
        body.setLinearVelocity(ToBullet(velocity * _moves));
        if (!(velocity == Point3{}))
            body.activate(true);
    }
}
Point3 Body3::Spin() const
{
    return Solved() ? FromBullet(DeepSpace::Of(*Solved())._body.getAngularVelocity()) * Degrees : _startSpin;
}
void Body3::SetSpin(Point3 spin)
{
    if (!std::isfinite(Length(spin)))
        return;
    if (!Solved())
        _startSpin = spin;
    else if (!IsDynamic())
        Solved()->GiveSpeed(Solved()->_velocity, spin);
    else {
        btRigidBody& body = DeepSpace::Of(*Solved())._body;
        body.setAngularVelocity(ToBullet(spin * _turns / Degrees));
        if (!(spin == Point3{}))
            body.activate(true);
    }
}
Point3 Body3::VelocityAt(Point3 place) const
{
    if (!Solved())
        return _startVelocity;
    const btRigidBody& body = DeepSpace::Of(*Solved())._body;
    return FromBullet(body.getVelocityInLocalPoint(Arm(body, place)));
}

void Body3::AddForce(Point3 force)
{
    if (btRigidBody* body = Forced(Solved(), force))
        body->applyCentralForce(ToBullet(force));
}
void Body3::AddForceAt(Point3 force, Point3 place)
{
    if (btRigidBody* body = Forced(Solved(), force))
        body->applyForce(ToBullet(force), Arm(*body, place));
}
void Body3::AddOwnForce(Point3 force)
{
    if (btRigidBody* body = Forced(Solved(), force))
        body->applyCentralForce(body->getWorldTransform().getBasis() * ToBullet(force));
}
void Body3::AddTorque(Point3 torque)
{
    if (btRigidBody* body = Forced(Solved(), torque))
        body->applyTorque(ToBullet(torque));
}
void Body3::AddImpulse(Point3 impulse)
{
    if (btRigidBody* body = Pushed(Solved(), impulse))
        body->applyCentralImpulse(ToBullet(impulse));
}
void Body3::AddImpulseAt(Point3 impulse, Point3 place)
{
    if (btRigidBody* body = Pushed(Solved(), impulse))
        body->applyImpulse(ToBullet(impulse), Arm(*body, place));
}
void Body3::AddSpinImpulse(Point3 impulse)
{
    if (btRigidBody* body = Pushed(Solved(), impulse))
        body->applyTorqueImpulse(ToBullet(impulse));
}

void Body3::SetFree(Point3 moves, Point3 turns)
{
    _moves = moves;
    _turns = turns;
    Change();
}
void Body3::SetSleepSpeed(float speed)
{
    _sleepSpeed = speed;
    Change();
}
void Body3::SetMassCentre(Point3 centre)
{
    _massCentre = centre;
    _hasMassCentre = true;
    Change();
}

}
