#pragma once
#include "contact.h"
#include "engine/scene/event.h"
#include <vector>

namespace engine {

struct Pieces;  // what a collider consists of, in the flat (2D) world
struct Pieces3; // ... and in the deep (3D) one
struct Slot;

/// What all colliders share. They belong to the nearest body on their object or above. Without a body they are fixed,
/// or moved by code that sets the object's place.
class Collider : public Component {
public:
    bool IsTrigger() const { return _trigger; }
    void SetTrigger(bool trigger);
    float Friction() const { return _friction; }
    void SetFriction(float friction);
    /// The part of the speed that is left after bouncing. The values of the two colliders are multiplied; if one of
    /// them is below 0, only the other counts.
    float Bounce() const { return _bounce; }
    void SetBounce(float bounce);
    AnyBody* Body() const;

    // The corners of a box around it, in the world, where it is now.
    Point3 BoundsMin() const;
    Point3 BoundsMax() const;
    bool Contains(Point3 place) const; // in the world; for flat ones z doesn't count
    bool Overlaps(const Collider& other) const;

    /// Lets the two colliders pass through each other, without a contact.
    void Ignore(Collider& other, bool ignore = true);
    bool IgnoresSome() const { return !_ignored.empty(); }
    bool Ignores(const Collider& other) const;

    // Events that data files can bind. They pass the other collider's object. Components written in C++ derive from
    // HearsTrigger or HearsCollision instead.
    Event<Ref<Object>> _entered, _left; // if one of the two colliders is a trigger
    Event<Ref<Object>> _hit;            // between two solid colliders

    virtual void Shape(Pieces&) const {} // a flat collider overrides this one, a deep one the next
    virtual void Shape(Pieces3&) const {}
    virtual bool IsFlat() const = 0;

protected:
    void Reshape(); // after a change of what Shape() reads
    void Renew();
    const Slot* Placed() const; // null while it isn't simulated: it is hidden, or its body is off
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Space;
    bool _trigger = false;
    float _friction = 0.4f;
    float _bounce = -1;
    int _slot = -1; // its number in Space; -1 while it isn't simulated
    std::vector<Ref<Collider>> _ignored;
    DESCRIBE(Collider, Component, _trigger, _friction, _bounce, _entered, _left, _hit)
};

}
