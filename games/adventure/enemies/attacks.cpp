#include "games/adventure/enemies/attacks.h"
#include "games/adventure/adventure.h"
#include "games/adventure/enemies/adventure_enemy.h"
#include "games/adventure/fighting/explosives.h"
#include "games/adventure/fighting/shots.h"
#include <algorithm>
#include <climits>
#include <utility>

namespace adventure {

COMPONENT(EnemyRangeAttack);
COMPONENT(EnemyMeleeAttack);
COMPONENT(EnemyThrowAttack);
COMPONENT(EnemyCallMinion);
COMPONENT(EnemyBomberAttack);

static Point At(const Ref<Object>& point) { return point->WorldPosition().Flat(); }

bool EnemyRangeAttack::AllowAction()
{
    if (!_pause.IsOver())
        return false;
    _pause.Begin(_shootingRate);
    return true;
}

void EnemyRangeAttack::Shoot(bool isFacingRight)
{
    const Point direction = _allowAimPlayer && IsHeroPlaying() ? Direction(PlaceOf(Hero()) - PlaceOf(*this))
                                                               : Point{isFacingRight ? 1.0f : -1.0f, 0};
    adventure::Shoot(_bullet, Owner(), At(_firePoint), direction, _damage, _bulletSpeed);
    PlaySound(_soundAttack);
    if (++_multiShootCounter < _multiShoot)
        _pause.Begin(_multiShootRate);
    else
        _multiShootCounter = 0;
}

bool EnemyMeleeAttack::CheckPlayer(bool isFacingRight) const
{
    return bool(Physics::Ray(At(_checkPoint), {isFacingRight ? 1.0f : -1.0f, 0}, _detectDistance, {_targetPlayer}));
}

void EnemyMeleeAttack::Check4Hit()
{
    HurtInCircle(At(_meleePoint), _meleeAttackZone, _targetPlayer, _meleeDamage, Owner());
    PlayAnyOf(_soundAttacks);
}

bool EnemyThrowAttack::CheckPlayer() const
{
    return throwAction == ThrowAction::ThrowAuto ||
           !Physics::InCircle(At(_checkPoint), _radiusDetectPlayer, {_targetPlayer}).empty();
}

void EnemyThrowAttack::Throw(bool isFacingRight)
{
    Object* grenade = Spawn(_grenade, At(_throwPosition));
    if (!grenade)
        return;
    const Point direction = DirectionOf(isFacingRight ? _angleThrow : 135);
    grenade->Get<Grenade>()->Init(_delayWhenContactGround, _makeDamage, _radius);
    Kick(*grenade->Get<Body>(), direction * _throwForce);
    grenade->Get<Body>()->SetSpin(direction._x * _addTorque);
    Spawn(_fireFX, At(_throwPosition));
}

int EnemyCallMinion::numberEnemyLive() const
{
    return int(std::ranges::count_if(_listEnemy, [](const Ref<Object>& one) { return one && one->IsShown(); }));
}

bool EnemyCallMinion::CanCallMinion() const
{
    return !_calling && numberEnemyLive() < _numberMinionMax && _pause.IsOver();
}

Routine EnemyCallMinion::Call(float side)
{
    for (; !Get<Creature>()->isDead; co_await Seconds(0.1f)) {
        const Point above = PlaceOf(*this) + Point{side * Random::Number(_distanceMin, _distanceMax), 1};
        const CastHit ground = Physics::Ray(above, {0, -1}, 10, {_layerAsGround, nullptr, false});
        if (ground && ground._distance > 0) { // not inside a wall
            _listEnemy.push_back(Spawn(_minion, ground._point.Flat() + Point{0, 0.1f}));
            _pause.Begin(Random::Number(_delayCallMin, _delayCallMax));
            break;
        }
    }
}

void EnemyBomberAttack::Attack()
{
    if (!std::exchange(_isArmed, true))
        Start(WaitAndGoOff());
}

Routine EnemyBomberAttack::WaitAndGoOff()
{
    co_await Until([this] { return !Physics::InCircle(At(_checkPoint), _checkRadius, {_targetPlayer}).empty(); });
    if (!_enemyBomb) {
        LogError("MUST PLACE THE EXPLOSION BOMB");
        co_return;
    }
    AdventureEnemy& owner = *Get<AdventureEnemy>();
    owner.SetEnemyState(ENEMYSTATE::IDLE);
    Animate(*this, "bomberBlinking");
    PlaySound(_soundActiveBomb);
    co_await Seconds(_delayBlowUp);
    owner.TakeDamage(float(INT_MAX), {}, &Owner(), PlaceOf(*this), BulletFeature::Explosion); // this sets off the bomb
}

void EnemyBomberAttack::BlowUp()
{
    if (std::exchange(_isBlewUp, true))
        return;
    if (Object* bomb = Spawn(_enemyBomb, PlaceOf(*this)))
        bomb->Get<Miner>()->Init(true, _damageMax, _damageRadius);
    EnemySpawnItem::DropOf(*this);
}

}
