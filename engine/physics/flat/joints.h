#pragma once
#include "engine/physics/body.h"
#include "engine/scene/space.h"

class b2Body;
class b2Joint;

namespace engine {

class FlatSpace;

/// Connects two flat (2D) bodies: the body on the joint's own object, and the body `to`. If `to` isn't set, the joint
/// connects its own body to a fixed point in the world. A new or changed joint connects the bodies in the next physics
/// step, in the places that they have then.
class Joint : public Component {
public:
    void SetTo(Ref<Body> to);
    void SetAt(Point at);
    void SetToAt(Point toAt);
    Point At() const { return _at; }

protected:
    friend class FlatSpace;
    struct Ends {
        b2Body &_own, &_to;
        Point _at, _toAt; // in the world
        float _units;     // units per metre: the game measures in units, but Box2D in metres
    };
    void Retie(); // call this after a change of settings
    void OnEnable() override;
    void OnDisable() override;
    virtual b2Joint* Tie(const Ends& ends) = 0;

    Ref<Body> _to;
    Point _at; // in its own object's coordinates
    /// Only for springs and ropes: the point to which the other end is tied. If `to` is set, the point is in the
    /// coordinates of that body's object, otherwise in world coordinates.
    Point _toAt;
    bool _bodiesCollide = false; // true: the two joined bodies also collide with each other
    b2Joint* _tied = nullptr;
    DESCRIBE(Joint, Component, _to, _at, _toAt, _bodiesCollide)
};

/// A spring between two points. It pulls or pushes them until they are `length` apart.
class SpringJoint final : public Joint {
    b2Joint* Tie(const Ends& ends) override;
    float _length = 0;     // 0: the distance of the two ends when they are tied
    float _frequency = 2;  // swings a second
    float _damping = 0.2f; // 1: no swinging
    DESCRIBE(SpringJoint, Joint, _length, _frequency, _damping)
};

/// An invisible rope: its two ends can't get farther apart than its length. To show a rope on the screen, connect a row
/// of bars with hinges. Then add a RopeJoint from one end of the row to the other. Without the RopeJoint, a heavy load
/// would pull the bars apart.
class RopeJoint final : public Joint {
public:
    float Length() const;         // the greatest distance that it allows
    void SetLength(float length); // may be called in every step, as for a winch

private:
    b2Joint* Tie(const Ends& ends) override;
    float _length = 0; // 0: the distance of the two ends when they are tied
    DESCRIBE(RopeJoint, Joint, _length)
};

/// Gently pulls a point of the body to a place in the world, such as that of a finger.
class PullJoint final : public Joint {
public:
    void SetTarget(Point place);

private:
    b2Joint* Tie(const Ends& ends) override;
    Point _target;
    bool _hasTarget = false; // without a target, the point is held where it is
    float _force = 1000;     // the strongest force with which it pulls
    float _frequency = 5;
    float _damping = 0.7f;
    DESCRIBE(PullJoint, Joint, _force, _frequency, _damping)
};

struct Motor {
    float _speed = 0;  // degrees a second, counter-clockwise
    float _torque = 0; // the strongest torque; 0: the motor is off
    DESCRIBE_RECORD(Motor, _speed, _torque)
};

/// A hinge: the body can only turn around one point. It can have limits and a motor.
class HingeJoint final : public Joint {
public:
    const Motor& GetMotor() const { return _motor; }
    void SetMotor(const Motor& motor);
    float Angle() const; // how many degrees the body has turned since it was joined

private:
    b2Joint* Tie(const Ends& ends) override;
    Motor _motor;
    bool _limited = false;
    float _from = 0, _until = 0; // the limits, in degrees
    DESCRIBE(HingeJoint, Joint, _motor, _limited, _from, _until)
};

/// Joins a wheel to a car. Put it on the wheel, and set `to` to the car. The wheel has a spring along an axis of the
/// car, and a motor can turn it.
class WheelJoint final : public Joint {
public:
    const Motor& GetMotor() const { return _motor; }
    void SetMotor(const Motor& motor);
    float Speed() const; // of the turning wheel, in degrees a second

private:
    b2Joint* Tie(const Ends& ends) override;
    Motor _motor;
    float _axis = 90; // direction of the spring in degrees, in the car's coordinates
    float _frequency = 4;
    float _damping = 0.7f;
    float _travel = 0.25f; // how far the spring lets the wheel move in each direction
    DESCRIBE(WheelJoint, Joint, _motor, _axis, _frequency, _damping, _travel)
};

}
