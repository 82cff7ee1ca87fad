#pragma once
#include "contact.h"
#include "engine/scene/event.h"

namespace engine {

struct Pieces;  // what a collider consists of, for the flat world
struct Pieces3; // ... and for the deep one

/// What all colliders share. They belong to the nearest body on their object or above. Without one they are fixed, or
/// pushed around by code that writes their place.
class Collider : public Component {
public:
    bool IsTrigger() const { return _trigger; }
    void SetTrigger(bool trigger);
    float Friction() const { return _friction; }
    void SetFriction(float friction);
    float Bounce() const { return _bounce; }
    void SetBounce(float bounce);
    AnyBody* Body() const;

    /// Where it is now, in the world.
    Point3 BoundsMin() const;
    Point3 BoundsMax() const;
    bool Contains(Point3 place) const; // in the world; of flat ones z doesn't count
    bool Overlaps(const Collider& other) const;

    /// Passes through the other one, without a contact.
    void Ignore(Collider& other, bool ignore = true);

    // For calls bound in data files; code derives from HearsTrigger or HearsCollision. They tell the other's object.
    Event<Ref<Object>> _entered, _left; // triggers
    Event<Ref<Object>> _hit;            // solids

    virtual void Shape(Pieces&) const {} // one of the two
    virtual void Shape(Pieces3&) const {}
    virtual bool IsFlat() const = 0;

protected:
    void Reshape(); // after a change of what Shape() reads
    void OnEnable() override;
    void OnDisable() override;

private:
    friend struct Colliders;
    bool _trigger = false;
    float _friction = 0.4f;
    float _bounce = 0;
    int _slot = -1; // while it takes part
    DESCRIBE(Collider, Component, _trigger, _friction, _bounce, _entered, _left, _hit)
};

}
