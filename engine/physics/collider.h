#pragma once
#include "contact.h"
#include "engine/scene/event.h"
#include <vector>

namespace engine {

struct Pieces;  // the form of a flat (2D) collider
struct Pieces3; // the form of a deep (3D) collider
struct Slot;

/// Base of all colliders. A collider is the form with which an object touches others. It belongs to the nearest body on
/// its object or above. Without a body it stays where its object is, and only moves if code moves the object.
class Collider : public Component {
public:
    bool IsTrigger() const { return _trigger; }
    /// Other things pass through a trigger. It only reports that they are there.
    void SetTrigger(bool trigger);
    float Friction() const { return _friction; }
    void SetFriction(float friction);
    /// How much of its speed a thing keeps when it bounces: 0 is nothing, 1 is all. The values of the two colliders are
    /// multiplied. A value below 0 (the default) means that only the other collider's value counts. If both are below
    /// 0, nothing bounces.
    float Bounce() const { return _bounce; }
    void SetBounce(float bounce);
    AnyBody* Body() const;

    // Two opposite corners of a box around the collider, in world coordinates.
    Point3 BoundsMin() const;
    Point3 BoundsMax() const;
    bool Contains(Point3 place) const; // `place` is in world coordinates; flat colliders ignore its z
    bool Overlaps(const Collider& other) const;

    /// Lets the two colliders pass through each other, without a contact.
    void Ignore(Collider& other, bool ignore = true);
    bool IgnoresSome() const { return !_ignored.empty(); }
    bool Ignores(const Collider& other) const;

    // Events that data files can bind. They pass the other collider's object. Components written in C++ derive from
    // HearsTrigger or HearsCollision instead.
    Event<Ref<Object>> _entered, _left; // if at least one of the two colliders is a trigger
    Event<Ref<Object>> _hit;            // if neither is a trigger

    // Describes the collider's form. Flat colliders override the first of these two functions, deep ones the second.
    virtual void Shape(Pieces&) const {}
    virtual void Shape(Pieces3&) const {}
    virtual bool IsFlat() const = 0;

protected:
    void Reshape();             // call this after a change of anything that Shape() reads
    void Renew();               // call this after a change of other settings
    const Slot* Placed() const; // null while the collider isn't simulated: it is hidden, or its body is off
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
