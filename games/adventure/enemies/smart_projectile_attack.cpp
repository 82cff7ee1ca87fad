#include "games/adventure/enemies/smart_projectile_attack.h"
#include "games/adventure/adventure.h"
#include "games/adventure/base/adventure_audio_controller.h"
#include "games/adventure/fighting/enemy_support.h"
#include "games/adventure/fighting/explosives.h"
#include <climits>
#include <cmath>
#include <utility>

namespace adventure {

COMPONENT(SmartProjectileAttack);

/// The lobbed shot. It deals fatal damage to anything that it can hurt, and bursts at once. In anything else, it sticks
/// for a while before it bursts.
class ArrowProjectile final : public Projectile {
public:
    void Init(Point velocity, float gravityScale)
    {
        Get<Body>()->SetGravity(gravityScale);
        Get<Body>()->SetVelocity(velocity);
        Owner().DestroyAfter(15); // in case it falls into the water
    }

    void DestroyProjectile(float delay = 0)
    {
        Get<Body>()->SetVelocity({});
        Get<Body>()->SetKind(BodyKind::Moved);
        if (_destroyWhenContact || delay == 0)
            return Burst();
        After(delay, [this] { Burst(); });
    }

private:
    void OnCollideTakeDamage(const CastHit& hit, ICanTakeDamage& victim) override
    {
        if (std::exchange(_isHit, true))
            return;
        victim.TakeDamage(INT_MAX, {}, Shooter.Get(), hit._point);
        if (AdventureAudioController::_myinstance)
            PlaySound(AdventureAudioController::_myinstance->_SoundHitEnemy);
        DestroyProjectile();
    }

    void OnCollideOther(const CastHit& hit) override
    {
        if (std::exchange(_isHit, true))
            return;
        if (AdventureAudioController::_myinstance)
            PlaySound(AdventureAudioController::_myinstance->_SoundHit);
        if (_parentToHitObject)
            Owner().SetParent(hit._object, Keep::World);
        DestroyProjectile(3);
    }

    void Burst()
    {
        Spawn(_destroyEffect, PlaceOf(*this));
        Spawn(_grenade, PlaceOf(*this))->Get<Grenade>()->Init(0, _explosionDamage, _explosionRadius, true);
        Destroy();
    }

    bool _parentToHitObject = true, _destroyWhenContact = false, _isHit = false;
    Ref<Object> _destroyEffect, _grenade;
    int _explosionDamage = 100;
    float _explosionRadius = 1;

    DESCRIBE(ArrowProjectile, Projectile, _parentToHitObject, _destroyWhenContact, _destroyEffect, _grenade,
             _explosionDamage, _explosionRadius)
};
COMPONENT(ArrowProjectile);

bool SmartProjectileAttack::Shoot(Object* target)
{
    if (!target || _shootingTarget == ShootingTarget::FixedTarget)
        target = _fixedTarget.Get();
    if (_shooting || !target)
        return false;
    _shooting = Start(AimFireAndReload(target->WorldPosition().Flat()));
    return true;
}

float SmartProjectileAttack::NearestMiss(Point from, Point velocity, Point target) const
{
    constexpr float LongestFlight = 10; // seconds; without gravity it would never come down
    const float step = std::max(Time::PhysicsStep * _stepCheck, 0.001f), pull = Physics::Gravity._y * gravityScale;
    float nearest = INFINITY, lastY = from._y;
    for (float time = 0; time < LongestFlight; time += step) {
        const Point at = from + velocity * time + Point{0, pull * time * time / 2};
        nearest = std::min(nearest, Distance(at, target));
        if (at._y < std::exchange(lastY, at._y) && at._y < target._y)
            break;
    }
    return nearest;
}

Point SmartProjectileAttack::Aim(Point from, Point target) const
{
    constexpr int MostTrials = 200;
    const bool isAngleFixed = shootingType == ShootingType::FixedAngle;
    float angle = isAngleFixed ? fixedAngle : DegreesOf(target - from), speed = isAngleFixed ? 1 : force;
    float best = INFINITY;
    for (int trial = 0; trial < MostTrials; ++trial) {
        const float miss = NearestMiss(from, DirectionOf(angle) * speed, target);
        if (miss >= best)
            break;
        best = miss;
        if (isAngleFixed)
            speed += _stepForceCheck;
        else
            angle += target._x > from._x ? _stepAngleCheck : -_stepAngleCheck;
    }
    return DirectionOf(angle) * speed;
}

Routine SmartProjectileAttack::AimFireAndReload(Point target)
{
    co_await NextFrame();
    const Point from = _firePoint->WorldPosition().Flat(), velocity = Aim(from, target);
    if (_cannonBody)
        _cannonBody->SetAngle(DegreesOf({velocity._x * Sign(Owner().Scale()._x), velocity._y}));
    co_await NextFrame();

    Animate(*this, "fire");
    Maybe(Spawn(_arrow, from))->Get<ArrowProjectile>()->Init(velocity, gravityScale);
    PlayAnyOf(_soundShoot);
    if (_headPos)
        Spawn(_startFX, _headPos->WorldPosition());

    co_await Seconds(std::max(_shootRate, 0.1f));
    Animate(*this, "idle");
    co_await Seconds(0.2f);
}

}
