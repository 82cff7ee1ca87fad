#include "games/adventure/adventure.h"
#include "games/adventure/bosses/arena_pieces.h"
#include "games/adventure/bosses/boss_1.h"
#include "games/adventure/bosses/ghost_sprites.h"
#include "games/adventure/fighting/shots.h"
#include "games/kit/chance.h"

namespace adventure {

using GameKit::OneOf;

bool BOSS_1::isDoingOtherAttacking() const
{
    return disappearing || isSuperAttacking || isFallingObjectAttack || isFlyingAttack || isTornadoAttacking ||
           isBoomerangeAttacking;
}

void BOSS_1::Attack(Routine attack)
{
    std::erase_if(_attacks, [](const Ref<Job>& running) { return !running; });
    _attacks.push_back(Start(attack));
}

void BOSS_1::BreakOff()
{
    for (const Ref<Job>& attack : _attacks)
        Stop(attack);
    disappearing = isSuperAttacking = isFallingObjectAttack = isTornadoAttacking = false;
    SetCharging(false);
    EndFlight();
    CatchBoomerang();
}

Routine BOSS_1::DisappearShowCo()
{
    disappearing = true;
    Animate(*this, "disappear");
    PlaySound(_disappearSound);
    co_await Seconds(1);
    if (!_disappearPoints.empty())
        Owner().SetWorldPosition(OneOf(_disappearPoints));
    PlaySound(_disappearSound);
    co_await Seconds(1);
    disappearing = false;
}

// ---- stones ----

void BOSS_1::ThrowStoneCoAction()
{
    PlaySound(_throwSound);
    Animate(*this, "Throw");
    IdleDelay(0.2f, 1);
}

void BOSS_1::AnimThrowAttack()
{
    for (int i = 0; !isDead && i < _speadBullet; ++i) {
        Object* stone = Spawn(Stone, _attackPoint->WorldPosition() + Point3{0, _useTrack ? 0.5f * float(i) : 0, 0});
        stone->Get<ChasingStone>()->Init(float(_speadBullet / 2 - i), 0, _useTrack);
        stone->DestroyAfter(_ts_timeToLive);
    }
}

// ---- the charge ----

Routine BOSS_1::SpeedAttackCo()
{
    PlaySound(_speedAttackSound);
    SetCharging(true);
    co_await Seconds(_speedAttackTime);
    SetCharging(false);
}

void BOSS_1::SetCharging(bool charges)
{
    isAttackSpeed = charges;
    if (GhostSprites* trail = Get<GhostSprites>())
        trail->allowGhost = charges && _speedAttackUseGhostFX;
}

// ---- the super attack, and falling objects ----

Routine BOSS_1::SuperAttackCo()
{
    isSuperAttacking = true;
    for (int wave = 0; wave < _attackTimes && GameManager::IsPlaying(); ++wave) {
        Spawn(SuperAttackBullet, PlaceOf(*this));
        if (_useWaveAnimation)
            Animate(*this, "SuperAttack");
        PlaySound(_superAttackSound);
        co_await Seconds(_delayPerAttack);
    }
    isSuperAttacking = false;
}

Routine BOSS_1::FallingObjectAttackCo()
{
    isFallingObjectAttack = true;
    const Point feet = PlaceOf(Hero());
    const CastHit ceiling = Physics::Ray(feet + Point{0, 1}, {0, 1}, 100, {_layerGround, nullptr, false});
    const bool isLow = ceiling && ceiling._point._y - feet._y < _distancePlayerHeadFA;
    Spawn(_fallingAttackBullet, Point{feet._x, isLow ? ceiling._point._y - 0.6f : feet._y + _distancePlayerHeadFA})
        ->Get<FallingProjectileBullet>()
        ->Init(_numberBulletFA, _delayFA, _speedFA, _spaceFA);
    Animate(*this, "fallingAttack");
    PlaySound(_soundBPrepareFA);
    co_await Seconds(_delayFA - 0.1f);
    Animate(*this, "fallingAttackB");
    PlaySound(_soundAttackFA);
    co_await Seconds(1);
    isFallingObjectAttack = false;
}

// ---- flights ----

void BOSS_1::FlyingAttackCoAction(bool throwStone, bool throwSpreadBullet)
{
    Attack(FlyingAttackCo(throwStone, throwSpreadBullet));
}

Routine BOSS_1::FlyingAttackCo(bool throwStone, bool throwSpreadBullet)
{
    isFlyingAttack = true;
    Animate(*this, "isFlying", true);
    for (const Point goal = _flyPoints.empty() ? PlaceOf(*this) : OneOf(_flyPoints); !FlyTowards(goal, _fly_speed);
         co_await NextFrame())
        LookAtPlayer();
    if (throwStone || throwSpreadBullet) {
        co_await Seconds(Random::Number(0.5f, 2));
        LookAtPlayer();
        throwSpreadBullet ? Animate(*this, "SkillSpread") : ThrowStoneCoAction();
        co_await Seconds(Random::Number(0.5f, 1));
    } else
        co_await Dive();
    EndFlight();
}

void BOSS_1::AnimSpreadAttack()
{
    if (isDead)
        return;
    PlaySound(_spreadBulletAttackSound);
    Spawn(_spreadBullet, _centerPoint->WorldPosition());
}

Routine BOSS_1::Dive()
{
    isFlyingAttackPrepare = true;
    PlaySound(_soundFlyingAttackPrepare);
    Spawn(FlyingAttackBeginFX, _centerPoint->WorldPosition());
    co_await Seconds(_waitingBeforeAttack);
    if (!Hero().isPlaying)
        co_return;
    LookAtPlayer();
    const Point from = _centerPoint->WorldPosition().Flat();
    const CastHit hit =
        Physics::Ray(from, Hero().Centre() - from, 100, {GameManager::Instance->groundLayer, nullptr, false});
    const Point clear{(Get<Collider>()->BoundsMax()._x - PlaceOf(*this)._x) + 0.1f, 0.1f}; // or it gets stuck in a wall
    const Point goal = hit ? hit._point.Flat() + hit._normal.Flat() * clear : Hero().Centre();
    PlaySound(_airAttackSound);
    Animate(*this, "isFlyingAttack", true);
    while (!FlyTowards(goal, _flyAttackSpeed))
        co_await NextFrame();
    Spawn(FlyingAttackEndFX, PlaceOf(*this));
    PlaySound(_soundFlyingAttackExplosion);
    // The damage comes in the next frame, when this routine is over. The damage may end the game, and IGameOver() stops
    // all attack routines.
    if (IsHeroWithin(1, _centerPoint))
        After(0, [this] { Hero().TakeDamage(_flyingAttackDamage, {0, 3}, &Owner(), _centerPoint->WorldPosition()); });
}

void BOSS_1::EndFlight()
{
    Animate(*this, "isFlying", false);
    Animate(*this, "isFlyingAttack", false);
    _velocity = {};
    isFlyingAttack = isFlyingAttackPrepare = false;
}

// ---- whirlwinds ----

Routine BOSS_1::TORNADOAttackCo()
{
    isTornadoAttacking = true;
    TA_allowSpawn = false;
    Animate(*this, TA_Trigger);
    co_await Until([this] { return TA_allowSpawn; });
    for (int i = 0; i < TA_numberOfTornado; ++i) {
        Spawn(TA_Tornado, PlaceOf(*this) + Point{0, 0.1f})
            ->Get<TornadoBullet>()
            ->Init(TA_twoDirection, TA_damagePerBullet, TA_bulletSpeed);
        co_await Seconds(TA_timneDelayTornado);
    }
    co_await Seconds(1);
    isTornadoAttacking = false;
}

void BOSS_1::AnimTornatoAttack()
{
    if (isDead)
        return;
    TA_allowSpawn = true;
    if (TA_earthQuakeFX)
        ShakeScreen();
    PlaySound(TA_sound);
}

// ---- the boomerang ----

Routine BOSS_1::BoomerangAttackCo()
{
    isBoomerangeAttacking = true;
    _allowThrowObject = false;
    Animate(*this, "boomerangAttack", true);
    co_await Until([this] { return _allowThrowObject; });
    PlaySound(BA_soundBegin);
    _boomerang = Spawn(BA_bullet, BA_startPoint->WorldPosition());
    const Point3 far = BA_startPoint->WorldPosition() + Point3{isFacingRight() ? BA_distance : -BA_distance, 0, 0};
    for (float angle = 0; angle < 180 && _boomerang; angle += BA_bulletSpeed * Time::Frame()) {
        _boomerang->SetWorldPosition(Lerp(BA_startPoint->WorldPosition(), far, DirectionOf(angle)._y));
        co_await NextFrame();
    }
    CatchBoomerang();
    PlaySound(BA_soundEnd);
}

void BOSS_1::CatchBoomerang()
{
    if (_boomerang)
        _boomerang->Destroy();
    isBoomerangeAttacking = false;
    Animate(*this, "boomerangAttack", false);
}

}
