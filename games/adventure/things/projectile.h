#pragma once
#include "games/adventure/base/contract.h"

namespace adventure {

/// Base of every shot. It knows who fired it. In each frame it finds out what the shot has hit since the frame before,
/// and calls the OnCollide function for that kind of object. Derived classes move the shot in their own OnFrame, and
/// then call Projectile::OnFrame.
class Projectile : public Component {
public:
    /// Call it when you fire the shot. If `damage` is below 0, or `speed` is 0 or less, the shot keeps its own value.
    void Initialize(Object* owner, Point direction, Point initialVelocity = {}, bool power = false,
                    bool useRadar = false, int damage = -1, float speed = -1);
    /// Returns true for an ordinary shot (a SimpleProjectile). Ordinary shots that the same shooter has fired fly
    /// through each other.
    virtual bool IsSimple() const { return false; }

    float Speed = 10;
    int Damage = 50;
    LayerMask LayerCollision;
    Ref<Object> Shooter;
    Point Heading, InitialVelocity;
    bool isPower = false, isUseRadar = false;

protected:
    void OnEnable() override; // if you override OnEnable or OnFrame, call the base class's version
    void OnFrame() override;
    virtual void OnInitialized() {}
    virtual void OnCollideOwner() {}
    virtual void OnCollideTakeDamage(const CastHit&, ICanTakeDamage&) {}
    virtual void OnCollideOther(const CastHit&) {}

private:
    float _originalSpeed = 0; // the value that Speed had before Initialize changed it; 0: not changed
    Point _lastPosition;

    DESCRIBE(Projectile, Component, Speed, Damage, LayerCollision)
};

}
