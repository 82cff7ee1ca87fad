#include "games/adventure/adventure.h"
#include "games/adventure/fighting/enemy_support.h"

namespace adventure {

/// A flame that flares up again and again. Each flare burns the hero at most once. The flame's animation calls
/// Stopped() when a flare is over.
class FlameFire final : public Component, public HearsTrigger {
public:
    void Fire()
    {
        Animate(*this, "fire");
        _isFiring = true;
    }
    void Stopped() { _isFiring = false; }

private:
    void OnStart() override
    {
        Every(_fireRate, _fireRate + _lateBy, [this] { Fire(); });
    }

    void HearTriggerStay(const Contact& contact) override
    {
        if (!_isFiring || !IsHero(contact._object))
            return;
        _isFiring = false;
        Hero().TakeDamage(_damageToPlayer, {5, 5}, &Owner(), {});
    }

    float _fireRate = 3, _lateBy = 0; // _lateBy delays the first flare, so that flames in a row can flare up in turn
    int _damageToPlayer = 50;
    bool _isFiring = false;

    DESCRIBE(FlameFire, Component, _fireRate, _lateBy, _damageToPlayer, Fire, Stopped)
};
COMPONENT(FlameFire);

/// A little fire that runs straight on for a while. Any hit puts it out.
class FireEvil final : public Component, public ICanTakeDamage {
    void OnStart() override
    {
        _oldPosition = PlaceOf(*this);
        Owner().DestroyAfter(_timeLive);
    }
    void OnEnable() override
    {
        if (GameManager::IsPlaying())
            PlaySound(_showUpSound);
    }
    void OnFrame() override { MoveBy(*this, {_speed * Sign(Owner().WorldMatrix()._x._x) * Time::Frame(), 0}); }

    void TakeDamage(int, Point, Object*, Point3) override
    {
        PlaySound(_deadSound);
        EnemySpawnItem::DropOf(*this); // first, so that the gift drops where the fire was hit, not where the fire began
        Owner().SetWorldPosition(_oldPosition);
        Hide();
    }

    float _speed = 5, _timeLive = 5;
    Clip _showUpSound, _deadSound;
    Point _oldPosition;

    DESCRIBE(FireEvil, Component, _speed, _timeLive, _showUpSound, _deadSound)
};
COMPONENT(FireEvil);

/// A ball of fire, upside down while it falls. Only a shot puts it out.
class FireBallAI final : public Component, public ICanTakeDamage {
    void OnLateFrame() override
    {
        const float y = PlaceOf(*this)._y;
        if (y != _oldY)
            Owner().SetScale(Point3{1, Sign(y - _oldY), 1});
        _oldY = y;
    }

    void TakeDamage(int, Point, Object* instigator, Point3) override
    {
        if (_isKillByProjectile && instigator && (instigator->Get<Projectile>() || IsOnLayer(*instigator, "Darts")))
            Destroy();
    }

    bool _isKillByProjectile = true;
    float _oldY = 0;

    DESCRIBE(FireBallAI, Component, _isKillByProjectile)
};
COMPONENT(FireBallAI);

/// Flies to an object, wherever that goes, and vanishes there.
class PathedProjectile final : public Component, public ICanTakeDamage {
public:
    void Initialize(Ref<Object> destination, float speed)
    {
        _destination = destination;
        _speed = speed;
    }

private:
    void OnFrame() override
    {
        const Point goal = _destination ? _destination->WorldPosition().Flat() : PlaceOf(*this);
        Owner().SetWorldPosition(Towards(PlaceOf(*this), goal, _speed * Time::Frame()));
        if (Distance(PlaceOf(*this), goal) <= 0.1f)
            Vanish();
    }

    void TakeDamage(int, Point, Object*, Point3) override
    {
        if (!_canBeKill)
            return;
        PlaySound(_soundDestroy);
        Vanish();
    }

    void Vanish()
    {
        Spawn(_destroyEffect, PlaceOf(*this));
        Destroy();
    }

    Ref<Object> _destination, _destroyEffect;
    float _speed = 0;
    bool _canBeKill = false;
    Clip _soundDestroy;

    DESCRIBE(PathedProjectile, Component, _destroyEffect, _canBeKill, _soundDestroy)
};
COMPONENT(PathedProjectile);

class PathedProjectileSpawner final : public Component {
    void OnStart() override { _lastShot = Time::Now(); }

    void OnFrame() override
    {
        if (!GameManager::IsPlaying() || Time::Now() < _lastShot + _fireRate)
            return;
        _lastShot = Time::Now();
        Spawn(_projectile, PlaceOf(*this))->Get<PathedProjectile>()->Initialize(_destination, _speed);
        Spawn(_spawnEffect, PlaceOf(*this));
        PlaySoundNear(*this, _spawnSound);
    }

    Ref<Object> _destination, _projectile, _spawnEffect;
    Clip _spawnSound;
    float _speed = 3, _fireRate = 2;
    double _lastShot = 0;

    DESCRIBE(PathedProjectileSpawner, Component, _destination, _projectile, _spawnEffect, _spawnSound, _speed,
             _fireRate)
};
COMPONENT(PathedProjectileSpawner);

}
