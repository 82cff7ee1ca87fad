#pragma once
#include "engine/scene/object.h"

namespace engine {

class Collider;
class AnyBody;

/// What a component is told when a collider of its object or body meets another collider.
struct Contact {
    Ref<Collider> _own, _other;
    Ref<Object> _object; // the other collider's; none once it is destroyed
    Ref<AnyBody> _body;  // the other's, if it has one
    Name _name, _tag;    // of the other object, valid even after it is destroyed

    // Between solids only:
    Point3 _point, _normal; // the normal points away from the other one
    Point3 _velocity;       // speed of the other one relative to this one, before they bounced
    float _speed = 0;       // length of _velocity
};

// Components derive from these. They are told about colliders on their own object and, if it has a body, also about
// those below it. Components that are switched off are told, too. The end of a contact is told in the first step
// without it, before new contacts.

/// For contacts in which one of the two colliders is a trigger, so that things pass through it.
struct HearsTrigger {
    virtual void HearTriggerEnter(const Contact&) {}
    virtual void HearTriggerStay(const Contact&) {} // in each physics step after the one in which it entered
    virtual void HearTriggerLeave(const Contact&) {}
};

/// For contacts between two solid colliders.
struct HearsCollision {
    virtual void HearCollision(const Contact&) {}
    virtual void HearTouching(const Contact&) {} // in each further physics step, also when both are at rest
    virtual void HearApart(const Contact&) {}
};

}
