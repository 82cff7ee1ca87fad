#include "games/adventure/fighting/shots.h"
#include "games/adventure/fighting/explosives.h"
#include "games/adventure/play/game_manager.h"
#include <utility>

namespace adventure {

COMPONENT(SimpleProjectile);
COMPONENT(SpreadBullet);
COMPONENT(TornadoBullet);
COMPONENT(FallingProjectileBullet);
COMPONENT(FallingProjectileBulletBullet);

Projectile* Shoot(const Ref<Object>& shot, Object& shooter, Point from, Point direction, int damage, float speed)
{
    Object* copy = Spawn(shot, from);
    Projectile* projectile = copy ? copy->Get<Projectile>() : nullptr;
    if (projectile)
        projectile->Initialize(&shooter, direction, {}, false, false, damage, speed);
    return projectile;
}

// ---- the plain shot ----

void SimpleProjectile::OnEnable()
{
    Projectile::OnEnable();
    _isDestroy = _isDetect = false;
    _timeLiveCounter = _timeToLive;
}

void SimpleProjectile::OnFrame()
{
    if ((_timeLiveCounter -= Time::Frame()) <= 0)
        return DestroyProjectile();
    if (_isDetect)
        FlyAtTarget();
    else if (isUseRadar) {
        LookForTarget();
        MoveBy(*this, (Heading + Point{InitialVelocity._x, 0}) * Speed * Time::Frame());
    } else
        MoveBy(*this, DirectionOf(Owner().Angles()._z) * Speed * Time::Frame());
    if (!_isDestroy)
        Projectile::OnFrame();
}

void SimpleProjectile::LookForTarget()
{
    const Point ahead = PlaceOf(*this) + Heading * _radarRadius;
    for (const CastHit& hit : Physics::InCircle(ahead, _radarRadius, {LayerCollision, &Owner()})) {
        const SimpleProjectile* shot = hit._object->Get<SimpleProjectile>();
        if (IsOnLayer(*hit._object, "Platform") || IsOnLayer(*hit._object, "Ground") ||
            (shot && shot->Shooter == Shooter))
            continue;
        _isDetect = true;
        _target = hit._object;
        return;
    }
}

void SimpleProjectile::FlyAtTarget()
{
    if (!_target) {
        isPower = false;
        return DestroyProjectile();
    }
    const Point goal = _target->WorldPosition().Flat();
    Owner().SetAngle(DegreesOf(goal - PlaceOf(*this)));
    Owner().SetWorldPosition(Towards(PlaceOf(*this), goal, Speed * Time::Frame()));
    if (Distance(PlaceOf(*this), goal) < 0.1f)
        _target = nullptr;
}

void SimpleProjectile::OnCollideTakeDamage(const CastHit& hit, ICanTakeDamage& victim)
{
    if (_isDestroy)
        return;
    victim.TakeDamage(Damage, {}, Shooter ? Shooter.Get() : &Owner(), hit._point);
    if (IsHero(Shooter))
        ShakeScreen(0.1f, 60, 1.5f);
    PlaySound(_soundHitEnemy);
    DestroyProjectile();
}

void SimpleProjectile::OnCollideOther(const CastHit&)
{
    PlaySound(_soundHitNothing);
    DestroyProjectile();
}

void SimpleProjectile::DestroyProjectile()
{
    if (std::exchange(_isDestroy, true))
        return;
    Spawn(_destroyEffect, PlaceOf(*this));
    if (Object* blast = isPower ? Spawn(_newBulletEffect, PlaceOf(*this)) : nullptr)
        blast->Get<Grenade>()->DoExplosion();
    Destroy();
}

// ---- several shots at once ----
// SpreadBullet, TornadoBullet and FallingProjectileBullet begin in their first frame, not when Spawn() creates them.
// Until then, the caller can set their values.

void SpreadBullet::OnFrame()
{
    for (int i = 0; i < numberBullet; ++i)
        Shoot(_projectile, Owner(), PlaceOf(*this), DirectionOf(360 * float(i) / float(numberBullet)), damagePerBullet,
              bulletSpeed);
    Hide();
}

void TornadoBullet::Init(bool twoDirections, int damagePerBullet, float bulletSpeed)
{
    TA_twoDirection = twoDirections;
    _damagePerBullet = damagePerBullet;
    _bulletSpeed = bulletSpeed;
}

void TornadoBullet::OnFrame()
{
    PlaySound(_sound);
    Shoot(_projectile, Owner(), PlaceOf(*this), {1, 0}, _damagePerBullet, _bulletSpeed);
    if (TA_twoDirection)
        Shoot(_projectile, Owner(), PlaceOf(*this), {-1, 0}, _damagePerBullet, _bulletSpeed);
    Hide();
}

void FallingProjectileBullet::Init(int numberBullet, float delay, float speed, float space)
{
    _numberBullet = numberBullet;
    _delay = delay;
    _speed = speed;
    _space = space;
}

Routine FallingProjectileBullet::HangAndDrop()
{
    MoveBy(*this, {-_space * float(_numberBullet - 1) / 2, 0});
    std::vector<Ref<Object>> row;
    for (int i = 0; i < _numberBullet; ++i)
        row.push_back(Spawn(_bullet, PlaceOf(*this) + Point{_space * float(i), 0}));
    co_await Seconds(_delay);
    for (const Ref<Object>& one : row)
        if (one)
            one->Get<FallingProjectileBulletBullet>()->Action({0, -1}, _speed, &Owner());
}

void FallingProjectileBulletBullet::Action(Point direction, float speed, Object* owner)
{
    _velocity = Direction(direction) * speed;
    _row = owner;
    _allowMoving = true;
    Owner().SetAngle(DegreesOf(direction));
    Owner().DestroyAfter(_timeDestroy);
}

void FallingProjectileBulletBullet::HearTriggerEnter(const Contact& contact)
{
    if (!_allowMoving || !contact._object || !(contact._object->LayerBits() & _targetLayer._bits))
        return;
    const auto other = contact._object->Get<FallingProjectileBulletBullet>();
    if (other && other->_row == _row)
        return;
    PlaySound(_soundExplosion);
    Hurt(*contact._object, _damageToGive, &Owner());
    Burst();
}

void FallingProjectileBulletBullet::TakeDamage(int, Point, Object*, Point3)
{
    if (_allowMoving)
        Burst();
}

void FallingProjectileBulletBullet::Burst()
{
    _allowMoving = false;
    Spawn(_explosionFX, PlaceOf(*this));
    Destroy();
}

}
