#pragma once
#include "engine/scene/object.h"

namespace engine {

enum class BodyKind {
    Fixed,
    Moved,  // moved by code: it pushes and carries others, but they can't push it
    Dynamic // moved by forces, such as gravity and collisions
};
DESCRIBE_ENUM(BodyKind, Fixed, Moved, Dynamic)

struct Part;

/// Base of flat (2D) and deep (3D) bodies. A body lets physics move its object. All colliders on that object and its
/// child objects belong to the body. But if a child object has its own body, the colliders from there on down belong to
/// that body. Code can still set the place of the object: the body moves there and keeps its speed.
class AnyBody : public Component {
public:
    BodyKind Kind() const { return _kind; }
    void SetKind(BodyKind kind); // also wakes the body
    bool IsDynamic() const { return _kind == BodyKind::Dynamic; }
    float Mass() const { return _mass; }
    void SetMass(float mass);
    float Drag() const { return _drag; }
    void SetDrag(float drag); // roughly the part of the speed that is lost in a second
    void SetSpinDrag(float drag);
    float Gravity() const { return _gravity; }
    void SetGravity(float factor); // multiplied with the gravity of the world; 0: the body floats

    bool IsFast() const { return _fast; }
    /// For small, quick things: a fast body never passes through other moving things.
    void SetFast(bool fast);
    void SetNeverSleeps(bool never);
    /// A smooth body moves evenly on the screen. Others seem to jerk, above all if a camera follows them, because
    /// physics steps and frames don't come at the same times. The price: a smooth body is shown one physics step late.
    bool IsSmooth() const { return _smooth; }
    void SetSmooth(bool smooth) { _smooth = smooth; }
    bool IsAsleep() const; // true if the body is at rest; it wakes up when something touches or pushes it
    void Sleep();
    void Wake();
    virtual bool IsFlat() const = 0;

protected:
    friend class Space;
    void Change(); // call this after a change of settings: they are applied before the next step
    Part* Solved() const { return _part; }
    void OnEnable() override;
    void OnDisable() override;

    BodyKind _kind = BodyKind::Dynamic;
    float _mass = 1;
    float _drag = 0, _spinDrag = 0.05f;
    float _gravity = 1;
    bool _fast = false;
    bool _neverSleeps = false;
    bool _smooth = false;
    Part* _part = nullptr; // null while the body isn't simulated
    DESCRIBE(AnyBody, Component, _kind, _mass, _drag, _spinDrag, _gravity, _fast, _neverSleeps, _smooth)
};

/// A flat (2D) body: it moves in the plane of x and y. A force acts for a single physics step. To keep pushing, add
/// the force again in each OnPhysicsStep().
class Body final : public AnyBody {
public:
    Point Velocity() const; // units a second
    void SetVelocity(Point velocity);
    float Spin() const; // degrees a second
    void SetSpin(float spin);
    /// Returns the velocity of a single point of the body. `place` is that point, in world coordinates. If the body
    /// turns, its points have different velocities.
    Point VelocityAt(Point place) const;

    void AddForce(Point force);
    void AddForceAt(Point force, Point place); // both are in world coordinates
    void AddOwnForce(Point force);             // `force` is given along the body's own axes
    void AddTorque(float torque);
    // An impulse acts at once, like a blow:
    void AddImpulse(Point impulse);
    void AddImpulseAt(Point impulse, Point place);
    void AddSpinImpulse(float impulse);

    void SetTurnLocked(bool locked);
    void SetMassCentre(Point centre); // in its object's coordinates

    bool IsFlat() const override { return true; }

private:
    friend class FlatSpace;
    Point _startVelocity;
    float _startSpin = 0;
    bool _turnLocked = false;
    bool _massFromArea = false; // if so, `_mass` is the mass of one square unit
    bool _hasMassCentre = false;
    Point _massCentre;
    DESCRIBE(Body, AnyBody, _startVelocity, _startSpin, _turnLocked, _massFromArea)
};

/// A deep (3D) body: it moves in three dimensions. Functions without a comment do the same as in Body.
class Body3 final : public AnyBody {
public:
    Point3 Velocity() const;
    void SetVelocity(Point3 velocity);
    Point3 Spin() const; // degrees a second around each axis of the world
    void SetSpin(Point3 spin);
    Point3 VelocityAt(Point3 place) const;

    void AddForce(Point3 force);
    void AddForceAt(Point3 force, Point3 place);
    void AddOwnForce(Point3 force);
    void AddTorque(Point3 torque);
    void AddImpulse(Point3 impulse);
    void AddImpulseAt(Point3 impulse, Point3 place);
    void AddSpinImpulse(Point3 impulse);

    /// Sets along which axes of the world the body can move, and about which axes it can turn. For each axis, 1 allows
    /// this and 0 prevents it. After `SetFree({1, 0, 1}, {1, 1, 1})`, the body can't rise or fall.
    void SetFree(Point3 moves, Point3 turns);
    void SetMassCentre(Point3 centre);
    /// A body that is slower than this may fall asleep. With 0, the engine chooses a limit that suits the game's
    /// PhysicsWorld (physics_world.h).
    void SetSleepSpeed(float speed);

    bool IsFlat() const override { return false; }

private:
    friend class DeepSpace;
    Point3 _startVelocity, _startSpin;
    Point3 _moves{1, 1, 1}, _turns{1, 1, 1};
    float _sleepSpeed = 0;
    bool _hasMassCentre = false;
    Point3 _massCentre;
    DESCRIBE(Body3, AnyBody, _startVelocity, _startSpin, _moves, _turns, _sleepSpeed)
};

}
