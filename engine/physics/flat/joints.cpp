#include "joints.h"
#include "flat.h"
#include <algorithm>
#include <utility>

namespace engine {

COMPONENT(SpringJoint);
COMPONENT(RopeJoint);
COMPONENT(PullJoint);
COMPONENT(HingeJoint);
COMPONENT(WheelJoint);

namespace {
constexpr float Radians = b2_pi / 180;
FlatSpace& Flat() { return static_cast<FlatSpace&>(Space::Flat()); }

/// Describes a joint between two points, for springs and ropes. If `length` is 0, the present distance is used.
b2DistanceJointDef Between(b2Body& own, b2Body& to, b2Vec2 at, b2Vec2 toAt, float length)
{
    b2DistanceJointDef definition;
    definition.Initialize(&to, &own, toAt, at);
    definition.length = std::max(length > 0 ? length : definition.length, b2_linearSlop);
    definition.minLength = 0;
    definition.maxLength = b2_maxFloat;
    return definition;
}
template <class Tied>
void TurnBy(Tied& joint, const Motor& motor, float units)
{
    joint.SetMotorSpeed(motor._speed * Radians);
    joint.SetMaxMotorTorque(motor._torque / (units * units));
    joint.EnableMotor(motor._torque > 0);
}
}

// ---- tying ----

void Joint::OnEnable() { Flat().Join(*this); }
void Joint::OnDisable() { Flat().Leave(*this); }
void Joint::Retie()
{
    if (!_tied)
        return;
    Flat().Leave(*this);
    Flat().Join(*this);
}
void Joint::SetTo(Ref<Body> to)
{
    _to = to;
    Retie();
}
void Joint::SetAt(Point at)
{
    _at = at;
    Retie();
}
void Joint::SetToAt(Point toAt)
{
    _toAt = toAt;
    Retie();
}

void FlatSpace::Join(Joint& joint) { _joints.push_back(&joint); }
void FlatSpace::Leave(Joint& joint)
{
    std::erase(_joints, &joint);
    if (b2Joint* tied = std::exchange(joint._tied, nullptr))
        _world.DestroyJoint(tied);
}
/// When a body is destroyed, Box2D also destroys the joints on it, and calls this for each of them.
void FlatSpace::SayGoodbye(b2Joint* tied) { reinterpret_cast<Joint*>(tied->GetUserData().pointer)->_tied = nullptr; }

void FlatSpace::Tie()
{
    for (Joint* joint : _joints) {
        const Body* own = joint->Get<Body>();
        const bool isToWorld = joint->_to.Id() == LifeId{};
        if (joint->_tied || !own || !own->_part || (!isToWorld && (!joint->_to || !joint->_to->_part)))
            continue;
        if (!_ground)
            _ground = _world.CreateBody(std::make_unique<b2BodyDef>().get());
        b2Body& to = isToWorld ? *_ground : Of(*joint->_to->_part);
        if (&to == &Of(*own->_part))
            continue;
        const bool hasMass = to.GetMass() > 0 || Of(*own->_part).GetMass() > 0;
        if (!hasMass && dynamic_cast<SpringJoint*>(joint)) // its strength is calculated from the mass
            continue;
        const Point toAt = isToWorld ? joint->_toAt : joint->_to->Owner().ToWorld(joint->_toAt).Flat();
        joint->_tied = joint->Tie({Of(*own->_part), to, joint->Owner().ToWorld(joint->_at).Flat(), toAt, _scale});
        joint->_tied->GetUserData().pointer = reinterpret_cast<uintptr_t>(joint);
    }
}

// ---- the kinds ----

static b2Joint* Tied(b2Body& own, b2JointDef& definition, bool collide)
{
    definition.collideConnected = collide;
    return own.GetWorld()->CreateJoint(&definition);
}

b2Joint* SpringJoint::Tie(const Ends& ends)
{
    auto definition = Between(ends._own, ends._to, ToSolver(ends._at, ends._units), ToSolver(ends._toAt, ends._units),
                              _length / ends._units);
    b2LinearStiffness(definition.stiffness, definition.damping, _frequency, _damping, definition.bodyA,
                      definition.bodyB);
    return Tied(ends._own, definition, _bodiesCollide);
}

b2Joint* RopeJoint::Tie(const Ends& ends)
{
    auto definition = Between(ends._own, ends._to, ToSolver(ends._at, ends._units), ToSolver(ends._toAt, ends._units),
                              _length / ends._units);
    definition.maxLength = definition.length;
    return Tied(ends._own, definition, _bodiesCollide);
}
float RopeJoint::Length() const
{
    return _tied ? static_cast<const b2DistanceJoint*>(_tied)->GetMaxLength() * Flat().UnitsPerMetre() : _length;
}
void RopeJoint::SetLength(float length)
{
    _length = length;
    if (!_tied || length <= 0)
        return Retie();
    static_cast<b2DistanceJoint*>(_tied)->SetMaxLength(std::max(length / Flat().UnitsPerMetre(), 2 * b2_linearSlop));
    _tied->GetBodyA()->SetAwake(true);
    _tied->GetBodyB()->SetAwake(true);
}

b2Joint* PullJoint::Tie(const Ends& ends)
{
    b2MouseJointDef definition;
    definition.bodyA = &ends._to;
    definition.bodyB = &ends._own;
    definition.target = ToSolver(ends._at, ends._units);
    definition.maxForce = _force / ends._units;
    b2LinearStiffness(definition.stiffness, definition.damping, _frequency, _damping, definition.bodyA,
                      definition.bodyB);
    auto* tied = static_cast<b2MouseJoint*>(Tied(ends._own, definition, true));
    if (_hasTarget)
        tied->SetTarget(ToSolver(_target, ends._units));
    return tied;
}
void PullJoint::SetTarget(Point place)
{
    _target = place;
    _hasTarget = true;
    if (_tied)
        static_cast<b2MouseJoint*>(_tied)->SetTarget(ToSolver(place, Flat().UnitsPerMetre()));
}

b2Joint* HingeJoint::Tie(const Ends& ends)
{
    b2RevoluteJointDef definition;
    definition.Initialize(&ends._to, &ends._own, ToSolver(ends._at, ends._units));
    definition.enableLimit = _limited;
    definition.lowerAngle = std::min(_from, _until) * Radians;
    definition.upperAngle = std::max(_from, _until) * Radians;
    b2Joint* tied = Tied(ends._own, definition, _bodiesCollide);
    TurnBy(*static_cast<b2RevoluteJoint*>(tied), _motor, ends._units);
    return tied;
}
void HingeJoint::SetMotor(const Motor& motor)
{
    _motor = motor;
    if (_tied)
        TurnBy(*static_cast<b2RevoluteJoint*>(_tied), motor, Flat().UnitsPerMetre());
}
float HingeJoint::Angle() const
{
    return _tied ? static_cast<const b2RevoluteJoint*>(_tied)->GetJointAngle() / Radians : 0;
}

b2Joint* WheelJoint::Tie(const Ends& ends)
{
    const Point axis = DirectionOf(_axis);
    b2WheelJointDef definition;
    definition.Initialize(&ends._to, &ends._own, ToSolver(ends._at, ends._units),
                          ends._to.GetWorldVector({axis._x, axis._y}));
    b2LinearStiffness(definition.stiffness, definition.damping, _frequency, _damping, definition.bodyA,
                      definition.bodyB);
    definition.enableLimit = true;
    definition.lowerTranslation = -_travel / ends._units;
    definition.upperTranslation = _travel / ends._units;
    b2Joint* tied = Tied(ends._own, definition, _bodiesCollide);
    TurnBy(*static_cast<b2WheelJoint*>(tied), _motor, ends._units);
    return tied;
}
void WheelJoint::SetMotor(const Motor& motor)
{
    _motor = motor;
    if (_tied)
        TurnBy(*static_cast<b2WheelJoint*>(_tied), motor, Flat().UnitsPerMetre());
}
float WheelJoint::Speed() const
{
    return _tied ? static_cast<const b2WheelJoint*>(_tied)->GetJointAngularSpeed() / Radians : 0;
}

}
