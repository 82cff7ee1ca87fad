#pragma once
#include "games/adventure/base/contract.h"

namespace adventure {

/// Base of every shot: who fired it, and what it met on its way since the last frame. Derived ones move it in their
/// OnFrame, before they call this one's.
class Projectile : public Component {
public:
    /// A damage below 0 and a speed of 0 or less leave the shot's own.
    void Initialize(Object* owner, Point direction, Point initialVelocity = {}, bool power = false,
                    bool useRadar = false, int damage = -1, float speed = -1);
    virtual bool IsSimple() const { return false; } // a plain shot: passes its own side's, and stops others

    float Speed = 10;
    int Damage = 50;
    LayerMask LayerCollision;
    Ref<Object> Shooter;
    Point Heading, InitialVelocity;
    bool isPower = false, isUseRadar = false;

protected:
    void OnEnable() override; // derived ones call these too
    void OnFrame() override;
    virtual void OnInitialized() {}
    virtual void OnCollideOwner() {}
    virtual void OnCollideTakeDamage(const CastHit&, ICanTakeDamage&) {}
    virtual void OnCollideOther(const CastHit&) {}

private:
    float _originalSpeed = 0; // 0: it flies at its own
    Point _lastPosition;

    DESCRIBE(Projectile, Component, Speed, Damage, LayerCollision)
};

}
