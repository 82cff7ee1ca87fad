#pragma once
#include "engine/scene/object.h"

namespace engine {

class Collider;
class AnyBody;

/// What a component hears when its collider, or one of its body's, meets another one.
struct Contact {
    Ref<Collider> _own, _other;
    Ref<Object> _object; // the other collider's; none once it is destroyed
    Ref<AnyBody> _body;  // the other's, if it has one
    Name _name, _tag;    // of the other's object, also once it is destroyed

    // Between solids only:
    Point3 _point, _normal; // the normal points away from the other one
    Point3 _velocity;       // how the other one came, seen from here, before they bounced
    float _speed = 0;       // its length
};

// Components derive from these. They hear of colliders on their own object, and beside a body also of those below it.
// Switched-off components hear them too. A leave comes in the step after the end, before that step's begins.

/// One of the two is a trigger: things pass through it.
struct HearsTrigger {
    virtual void HearTriggerEnter(const Contact&) {}
    virtual void HearTriggerStay(const Contact&) {} // each physics step, not in that of the enter
    virtual void HearTriggerLeave(const Contact&) {}
};

/// Both are solid.
struct HearsCollision {
    virtual void HearCollision(const Contact&) {}
    virtual void HearTouching(const Contact&) {} // each physics step, also when both are at rest
    virtual void HearApart(const Contact&) {}
};

}
