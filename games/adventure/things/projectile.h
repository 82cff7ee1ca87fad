#pragma once
#include "games/adventure/base/contract.h"

namespace adventure {

/// Base of every shot. It knows who fired it. In each frame it finds out what the shot has hit since the last one, and
/// calls the OnCollide function for this. Derived classes move the shot in their OnFrame, and then call OnFrame of this
/// class.
class Projectile : public Component {
public:
    /// With a damage below 0, or a speed of 0 or less, the shot keeps its own value.
    void Initialize(Object* owner, Point direction, Point initialVelocity = {}, bool power = false,
                    bool useRadar = false, int damage = -1, float speed = -1);
    virtual bool IsSimple() const { return false; } // true: it stops other shots, except those of the same shooter

    float Speed = 10;
    int Damage = 50;
    LayerMask LayerCollision;
    Ref<Object> Shooter;
    Point Heading, InitialVelocity;
    bool isPower = false, isUseRadar = false;

protected:
    void OnEnable() override; // derived classes call these, too
    void OnFrame() override;
    virtual void OnInitialized() {}
    virtual void OnCollideOwner() {}
    virtual void OnCollideTakeDamage(const CastHit&, ICanTakeDamage&) {}
    virtual void OnCollideOther(const CastHit&) {}

private:
    float _originalSpeed = 0; // the shot's own speed while it flies at another speed, else 0
    Point _lastPosition;

    DESCRIBE(Projectile, Component, Speed, Damage, LayerCollision)
};

}
