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
    Name _name, _tag;    // those of the other object, even after it is destroyed

    // These are only set if neither collider is a trigger:
    Point3 _point, _normal; // where they touch; the normal points away from the other collider
    Point3 _velocity;       // speed of the other collider relative to this one, before they bounced
    float _speed = 0;       // length of _velocity
};

// A component that derives from one of these two structs is told about the contacts of all colliders on its object. If
// the object has a body, this includes the body's colliders on objects below. It doesn't matter whether the component
// is switched on. When a contact has ended, the component is told so in the next physics step, before it is told about
// new contacts.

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
