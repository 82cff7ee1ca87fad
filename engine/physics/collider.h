#pragma once
#include "contact.h"
#include "engine/scene/event.h"
#include <vector>

namespace engine {

struct Pieces;  // what a collider consists of, for the flat world
struct Pieces3; // ... and for the deep one
struct Slot;

/// What all colliders share. They belong to the nearest body on their object or above. Without one they are fixed, or
/// pushed around by code that writes their place.
class Collider : public Component {
public:
    bool IsTrigger() const { return _trigger; }
    void SetTrigger(bool trigger);
    float Friction() const { return _friction; }
    void SetFriction(float friction);
    float Bounce() const { return _bounce; } // part of the speed that comes back; that of both is multiplied
    void SetBounce(float bounce);            // below 0: the other one's counts
    AnyBody* Body() const;

    /// Where it is now, in the world.
    Point3 BoundsMin() const;
    Point3 BoundsMax() const;
    bool Contains(Point3 place) const; // in the world; of flat ones z doesn't count
    bool Overlaps(const Collider& other) const;

    /// Passes through the other one, without a contact.
    void Ignore(Collider& other, bool ignore = true);
    bool IgnoresSome() const { return !_ignored.empty(); }
    bool Ignores(const Collider& other) const;

    // For calls bound in data files; code derives from HearsTrigger or HearsCollision. They tell the other's object.
    Event<Ref<Object>> _entered, _left; // triggers
    Event<Ref<Object>> _hit;            // solids

    virtual void Shape(Pieces&) const {} // one of the two
    virtual void Shape(Pieces3&) const {}
    virtual bool IsFlat() const = 0;

protected:
    void Reshape(); // after a change of what Shape() reads
    void Renew();
    const Slot* Placed() const; // none: it doesn't take part
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Space;
    bool _trigger = false;
    float _friction = 0.4f;
    float _bounce = -1;
    int _slot = -1; // while it takes part
    std::vector<Ref<Collider>> _ignored;
    DESCRIBE(Collider, Component, _trigger, _friction, _bounce, _entered, _left, _hit)
};

}
