#pragma once
#include "engine/physics/body.h"
#include "engine/scene/space.h"

class b2Body;
class b2Joint;

namespace engine {

class FlatSpace;

/// Ties the flat body beside it to another one, or to its place in the world where `to` is none. Both are tied where
/// they are at their first step.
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
        float _units;     // of the solver's metre
    };
    void Retie(); // after a change of settings
    void OnEnable() override;
    void OnDisable() override;
    virtual b2Joint* Tie(const Ends& ends) = 0;

    Ref<Body> _to;
    Point _at;                   // seen from its own object
    Point _toAt;                 // the other end of springs and ropes, seen from the other object or in the world
    bool _bodiesCollide = false; // with each other
    b2Joint* _tied = nullptr;
    DESCRIBE(Joint, Component, _to, _at, _toAt, _bodiesCollide)
};

/// Swings to its length, softly.
class SpringJoint final : public Joint {
    b2Joint* Tie(const Ends& ends) override;
    float _length = 0;     // 0: as at the beginning
    float _frequency = 2;  // swings a second
    float _damping = 0.2f; // 1: no swinging
    DESCRIBE(SpringJoint, Joint, _length, _frequency, _damping)
};

/// Holds the two ends together, up to its length. A rope is a row of bars with hinges between them, and one of these
/// from its first to its last, or heavy loads tear it.
class RopeJoint final : public Joint {
public:
    float Length() const;         // the most that it allows
    void SetLength(float length); // may be called in every step: a winch

private:
    b2Joint* Tie(const Ends& ends) override;
    float _length = 0; // 0: as at the beginning
    DESCRIBE(RopeJoint, Joint, _length)
};

/// Pulls its point softly to a place of the world, such as a finger's.
class PullJoint final : public Joint {
public:
    void SetTarget(Point place);

private:
    b2Joint* Tie(const Ends& ends) override;
    Point _target;
    bool _hasTarget = false; // else it stays where it is
    float _force = 1000;     // at most
    float _frequency = 5;
    float _damping = 0.7f;
    DESCRIBE(PullJoint, Joint, _force, _frequency, _damping)
};

struct Motor {
    float _speed = 0;  // degrees a second, counter-clockwise
    float _torque = 0; // at most; 0: off
    DESCRIBE_RECORD(Motor, _speed, _torque)
};

/// Turns around one point, with limits or a motor if wanted.
class HingeJoint final : public Joint {
public:
    const Motor& GetMotor() const { return _motor; }
    void SetMotor(const Motor& motor);
    float Angle() const; // since the beginning

private:
    b2Joint* Tie(const Ends& ends) override;
    Motor _motor;
    bool _limited = false;
    float _from = 0, _until = 0; // degrees
    DESCRIBE(HingeJoint, Joint, _motor, _limited, _from, _until)
};

/// Stands on the wheel; `to` is the car. Springs along an axis of the car and is turned by a motor.
class WheelJoint final : public Joint {
public:
    const Motor& GetMotor() const { return _motor; }
    void SetMotor(const Motor& motor);
    float Speed() const; // of the turning wheel, degrees a second

private:
    b2Joint* Tie(const Ends& ends) override;
    Motor _motor;
    float _axis = 90; // degrees, seen from the car
    float _frequency = 4;
    float _damping = 0.7f;
    float _travel = 0.25f; // each way
    DESCRIBE(WheelJoint, Joint, _motor, _axis, _frequency, _damping, _travel)
};

}
