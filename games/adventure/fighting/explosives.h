#pragma once
#include "engine/draw/sprite.h"
#include "games/adventure/base/contract.h"

namespace adventure {

/// A mine. When it explodes, it does less damage to objects that are further away.
class Miner final : public Component, public ICanTakeDamage {
public:
    void Init(bool blowUpImmediately, int damageMax, float damageRadius);
    void TakeDamage(int, Point, Object*, Point3) override { Explode(); }
    void CheckDamage();

private:
    void OnStart() override;
    void Explode();
    Routine Blink();
    Routine Lurk();

    bool _blowUpOnStart = false, _autoCheckPlayer = false, _blinking = true, _isImageOn = false;
    float _checkRadius = 2;
    Ref<Sprite> _sprite;
    Picture _imageOn, _imageOff;
    float _delayOn = 0.8f, _delayOff = 0.2f; // seconds until the light goes on, and until it goes off again
    std::vector<Ref<Object>> _explosionFX;
    Clip _soundDestroy;
    bool _canMakeDamage = true, _canFreezeEnemy = false, _playEarthQuake = true, _hasExploded = false;
    int _damageFromCenter = 100;
    float _radius = 5, _eqTime = 0.1f, _eqSpeed = 60, _eqSize = 1;
    LayerMask _targetLayer;

    DESCRIBE(Miner, Component, _blowUpOnStart, _autoCheckPlayer, _blinking, _checkRadius, _sprite, _imageOn, _imageOff,
             _delayOn, _delayOff, _explosionFX, _soundDestroy, _canMakeDamage, _canFreezeEnemy, _playEarthQuake,
             _damageFromCenter, _radius, _eqTime, _eqSpeed, _eqSize, _targetLayer)
};

/// A grenade. It explodes a while after it has landed.
class Grenade final : public Component, public HearsCollision {
public:
    void Init(float delayBlowOnGrounded, int damage, float radius, bool blowImmediately = false);
    void DoExplosion();

private:
    // A grenade that falls into water never explodes, so each one is removed after 15 seconds.
    void OnStart() override { Owner().DestroyAfter(15); }
    void HearCollision(const Contact& contact) override { HearTouching(contact); }
    void HearTouching(const Contact&) override;
    Routine Fuse();

    float _delayBlowOnGrounded = 0.5f, _radius = 3;
    int _makeDamage = 100;
    LayerMask _collisionLayer;
    std::vector<Ref<Object>> _destroyFX;
    Clip _soundDestroy;
    bool _isBlowingUp = false, _hasExploded = false;

    DESCRIBE(Grenade, Component, _delayBlowOnGrounded, _radius, _makeDamage, _collisionLayer, _destroyFX, _soundDestroy)
};

}
