#pragma once
#include "body.h"
#include "engine/scene/space.h"

namespace engine {

/// Ties the flat body beside it to another one, or to the world where `to` is none.
class Joint : public Component {
public:
    void SetTo(Ref<Body> to);
    void SetAt(Point at);
    bool IsTied() const { return _solved; }

protected:
    friend struct Solver;
    void Retie(); // after a change of settings
    void OnEnable() override;
    void OnDisable() override;
    virtual void* Tie(void* world, void* own, void* to, float unitsPerMetre) = 0;
    virtual void Untied() {}

    Ref<Body> _to;
    Point _at;             // seen from its own object
    Point _toAt;           // seen from the other's object, for those with two ends
    bool _collide = false; // do the two bodies meet each other?
    void* _solved = nullptr;
    DESCRIBE(Joint, Component, _to, _at, _toAt, _collide)
};

/// Swings to its length, softly. The length is that at the beginning where none is named.
class SpringJoint final : public Joint {
private:
    void* Tie(void* world, void* own, void* to, float unitsPerMetre) override;
    float _length = 0;
    float _frequency = 2;  // swings a second
    float _damping = 0.2f; // 1: no swinging
    DESCRIBE(SpringJoint, Joint, _length, _frequency, _damping)
};

/// Holds the two ends together up to its length.
class RopeJoint final : public Joint {
private:
    void* Tie(void* world, void* own, void* to, float unitsPerMetre) override;
    float _length = 0; // 0: as at the beginning
    DESCRIBE(RopeJoint, Joint, _length)
};

/// Pulls its point softly to a place of the world, such as a finger's.
class PullJoint final : public Joint {
public:
    void SetTarget(Point place);

private:
    void* Tie(void* world, void* own, void* to, float unitsPerMetre) override;
    Point _target;
    float _force = 1000; // at most, for each unit of mass
    float _frequency = 5;
    float _damping = 0.7f;
    DESCRIBE(PullJoint, Joint, _target, _force, _frequency, _damping)
};

struct Motor {
    float _speed = 0;  // degrees a second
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
    void* Tie(void* world, void* own, void* to, float unitsPerMetre) override;
    Motor _motor;
    bool _limited = false;
    float _from = 0, _until = 0; // degrees
    DESCRIBE(HingeJoint, Joint, _motor, _limited, _from, _until)
};

/// Stands on the wheel, `to` is the car. Springs along an axis of the car and is turned by a motor.
class WheelJoint final : public Joint {
public:
    const Motor& GetMotor() const { return _motor; }
    void SetMotor(const Motor& motor);
    float Speed() const; // of the turning wheel, degrees a second

private:
    void* Tie(void* world, void* own, void* to, float unitsPerMetre) override;
    Motor _motor;
    float _axis = 90; // degrees, seen from the car
    float _frequency = 4, _damping = 0.7f;
    float _travel = 0.25f; // each way
    DESCRIBE(WheelJoint, Joint, _motor, _axis, _frequency, _damping, _travel)
};

}
