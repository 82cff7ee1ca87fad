#pragma once
#include "engine/scene/object.h"

namespace engine {

class Collider;
class AnyBody;

/// What a component gets to know when a collider of its object or body meets another collider.
struct Contact {
    Ref<Collider> _own, _other;
    Ref<Object> _object; // the other collider's object; empty once that is destroyed
    Ref<AnyBody> _body;  // the other collider's body, if it has one
    Name _name, _tag;    // the other object's name and tag, even after that object is destroyed

    // These are only set if neither collider is a trigger:
    Point3 _point, _normal; // where they touch; the normal points away from the other collider
    Point3 _velocity;       // speed of the other collider relative to this one, before they bounced
    float _speed = 0;       // length of _velocity
};

// To be told about contacts, a component derives from one or both of these structs.
// - It is told about the contacts of all colliders on its object.
// - If the object has a body, this includes the body's colliders on child objects.
// - In each physics step, contacts that have ended are reported before new ones.
// - A component is told even while it is switched off. Only hooks such as OnFrame() aren't called then.

/// For contacts in which at least one of the two colliders is a trigger, so that things pass through it.
struct HearsTrigger {
    virtual void HearTriggerEnter(const Contact&) {}
    virtual void HearTriggerStay(const Contact&) {} // called in each later physics step, until it leaves
    virtual void HearTriggerLeave(const Contact&) {}
};

/// For contacts in which neither collider is a trigger, so that the two push each other away.
struct HearsCollision {
    virtual void HearCollision(const Contact&) {}
    virtual void HearTouching(const Contact&) {} // called in each later physics step, even if both are at rest
    virtual void HearApart(const Contact&) {}
};

}
