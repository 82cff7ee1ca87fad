#pragma once
#include "games/adventure/things/projectile.h"

namespace adventure {

/// Fires a copy of a shot, and returns the copy, or null if there is no shot to copy. If `damage` is below 0, or
/// `speed` is 0 or less, the copy keeps the value of the original.
Projectile* Shoot(const Ref<Object>& shot, Object& shooter, Point from, Point direction, int damage = -1,
                  float speed = -1);

/// A shot that flies straight ahead. If it has a radar, it turns towards a target that it finds ahead.
class SimpleProjectile final : public Projectile, public ICanTakeDamage {
public:
    void DestroyProjectile();
    void TakeDamage(int, Point, Object*, Point3) override { OnCollideOther({}); }
    bool IsSimple() const override { return true; }

private:
    void OnEnable() override;
    void OnFrame() override;
    void OnCollideTakeDamage(const CastHit& hit, ICanTakeDamage& victim) override;
    void OnCollideOther(const CastHit&) override;
    void LookForTarget();
    void FlyAtTarget();

    // Despite its name, _newBulletEffect is a grenade. It explodes where the shot ends, but only if the shot's isPower
    // (in Projectile) is true.
    Ref<Object> _destroyEffect, _newBulletEffect;
    float _timeToLive = 2, _timeLiveCounter = 0, _radarRadius = 3;
    Clip _soundHitEnemy, _soundHitNothing;
    bool _isDestroy = false, _isDetect = false;
    Ref<Object> _target;

    DESCRIBE(SimpleProjectile, Projectile, _destroyEffect, _newBulletEffect, _timeToLive, _radarRadius, _soundHitEnemy,
             _soundHitNothing)
};

/// Fires shots in all directions as soon as it appears, and then hides. Show it again to fire again.
class SpreadBullet final : public Component {
public:
    int numberBullet = 10, damagePerBullet = 50;
    float bulletSpeed = 5;

private:
    void OnFrame() override;
    Ref<Object> _projectile;

    DESCRIBE(SpreadBullet, Component, numberBullet, damagePerBullet, bulletSpeed, _projectile)
};

/// Fires one shot to the right, and if TA_twoDirection is true also one to the left, as soon as it appears. Then it
/// hides. Show it again to fire again.
class TornadoBullet final : public Component {
public:
    void Init(bool twoDirections, int damagePerBullet, float bulletSpeed);

private:
    void OnFrame() override;

    bool TA_twoDirection = true;
    int _damagePerBullet = 50;
    float _bulletSpeed = 5;
    Ref<Object> _projectile;
    Clip _sound;

    DESCRIBE(TornadoBullet, Component, TA_twoDirection, _damagePerBullet, _bulletSpeed, _projectile, _sound)
};

/// A row of shots that hang in the air for a while, and then all fall at once.
class FallingProjectileBullet final : public Component {
public:
    void Init(int numberBullet, float delay, float speed, float space);

private:
    void OnStart() override { Start(HangAndDrop()); }
    Routine HangAndDrop();

    Ref<Object> _bullet;
    int _numberBullet = 4;
    float _speed = 10, _delay = 1, _space = 1.5f;

    DESCRIBE(FallingProjectileBullet, Component, _bullet, _numberBullet, _speed, _delay, _space)
};

/// One of the shots in the row of a FallingProjectileBullet. Its picture is drawn flying to the right.
class FallingProjectileBulletBullet final : public Component, public ICanTakeDamage, public HearsTrigger {
public:
    void Action(Point direction, float speed, Object* owner);
    void TakeDamage(int, Point, Object*, Point3) override;

private:
    void OnFrame() override { MoveBy(*this, _velocity * Time::Frame()); }
    void HearTriggerEnter(const Contact& contact) override;
    void Burst();

    LayerMask _targetLayer;
    Ref<Object> _explosionFX, _row;
    Clip _soundExplosion;
    int _damageToGive = 100;
    float _timeDestroy = 10; // seconds until it disappears if it hits nothing
    Point _velocity;
    bool _allowMoving = false;

    DESCRIBE(FallingProjectileBulletBullet, Component, _targetLayer, _explosionFX, _soundExplosion, _damageToGive,
             _timeDestroy)
};

}
