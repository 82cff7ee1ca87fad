#include "games/adventure/enemies/adventure_enemy.h"
#include "games/adventure/adventure.h"
#include "games/adventure/enemies/attacks.h"
#include "games/kit/chance.h"
#include <fmt/format.h>

namespace adventure {

static Point Scatter(Point most)
{
    const float x = Random::Number(-most._x, most._x);
    return {x, Random::Number(-most._y, most._y)};
}

// ---- appearing, and changes of state ----

void AdventureEnemy::OnStart()
{
    _moveSpeed = _walkSpeed;
    if (_enemyType == ENEMYTYPE::FLY) {
        _controller->HandlePhysic = false;
        _gravity = 0;
    }
    if (_enemyType == ENEMYTYPE::INWATER)
        FindWater();
    ShowIfThere(_warningIconDetectPlayer, false);
    Appear();
    if (_startAction == STARTACTION::CHASING)
        DetectPlayer(0);
    if (_startAction == STARTACTION::AIMPLAYER) {
        _moveSpeed = 0;
        LookAtPlayer();
    }
}

void AdventureEnemy::FindWater()
{
    const CastHits water = Physics::InCircle(PlaceOf(*this), 0.1f, {_waterLayer});
    if (water.empty())
        return LogError("YOU NEED PLACE THIS: {} TO A WATER ZONE", Owner().NameText());
    _waterLimitUp = water[0]._collider->BoundsMax()._y - 1;
}

void AdventureEnemy::Appear()
{
    if (_startBehavior == STARTBEHAVIOR::EATING)
        return EatingPlayer();
    if (_startBehavior == STARTBEHAVIOR::BURROWUP) {
        PlaySoundNear(*this, _soundSpawn);
        Animate(*this, "spawn");
        After(_spawnDelay, [this] { FinishSpawning(); });
        return;
    }
    SetEnemyState(ENEMYSTATE::WALK);
    if (_startBehavior == STARTBEHAVIOR::PARACHUTE)
        Parachute(true);
    if (_startBehavior == STARTBEHAVIOR::JUMPUP)
        velocity._y = _jumpShowUpForce;
}

void AdventureEnemy::FinishSpawning()
{
    if (enemyState == ENEMYSTATE::SPAWNING && isPlaying)
        SetEnemyState(ENEMYSTATE::WALK);
}

void AdventureEnemy::SetEnemyState(ENEMYSTATE state)
{
    if (enemyState == ENEMYSTATE::DEATH || (enemyState == ENEMYSTATE::EATING && !GameManager::IsPlaying()))
        return;
    enemyState = state;
    Animate(*this, "eating", state == ENEMYSTATE::EATING);
}

void AdventureEnemy::IGameOver()
{
    isPlaying = false;
    if (enemyState != ENEMYSTATE::EATING)
        SetEnemyState(_playerDieBehavior == PLAYERDIEBEHAVIOR::EATING ? ENEMYSTATE::WALK : ENEMYSTATE::IDLE);
}

void AdventureEnemy::IOnRespawn()
{
    isPlaying = !isDead;
    Stop(_warning); // or it would rush at a hero who is no longer there
    ShowIfThere(_warningIconDetectPlayer, false);
    SetEnemyState(ENEMYSTATE::WALK);
    DismissDetectPlayer();
}

// ---- noticing the hero ----

void AdventureEnemy::DetectPlayer(float delayChase)
{
    if (isPlayerDetected)
        return;
    isPlayerDetected = true;
    PlaySound(_soundDetectPlayer);
    Stop(_warning);
    _warning = Start(Warn(delayChase));
}

Routine AdventureEnemy::Warn(float delay)
{
    SetEnemyState(ENEMYSTATE::IDLE);
    ShowIfThere(_warningIconDetectPlayer, true);
    co_await Seconds(delay);
    ShowIfThere(_warningIconDetectPlayer, false);
    if (enemyState == ENEMYSTATE::ATTACK)
        co_return;
    SetEnemyState(ENEMYSTATE::WALK);
    if (_detectPlayerAct == DETECTPLAYER::RushIntoPlayer && IsHeroPlaying())
        RushIntoPlayer();
}

void AdventureEnemy::RushIntoPlayer()
{
    Animate(*this, "rushIntoPlayer");
    _rushIntoPlayerDirection = Direction(PlaceOf(Hero()) + Point{0, 0.5f} - PlaceOf(*this));
    SetEnemyState(ENEMYSTATE::RUSHINTOPLAYER);
    PlaySound(_soundRushToPlayerAttack);
    FaceHero();
    Leave(DIEBEHAVIOR::NORMAL, 2);
}

void AdventureEnemy::DismissDetectPlayer()
{
    isPlayerDetected = false;
    if (enemyState == ENEMYSTATE::ATTACK) // an enemy that shoots stays in this state, in which it can't walk
        SetEnemyState(ENEMYSTATE::WALK);
}

// ---- hits ----

void AdventureEnemy::TakeDamage(int damage, Point force, Object* instigator, Point3)
{
    TakeDamage(float(damage), force, instigator, PlaceOf(*this), BulletFeature::Normal);
}

void AdventureEnemy::TakeDamage(float damage, Point force, Object*, Point hitPosition, BulletFeature bulletType)
{
    if (isDead || isStopping)
        return;
    _hitPos = hitPosition;
    _knockBackForce = force;
    Spawn(_hitFX, hitPosition + Scatter(_randomHitPoint));
    Spawn(_bloodPuddleFX, PlaceOf(*this) + Scatter(_randomBloodPuddlePoint));
    if (bulletType == BulletFeature::Shocking)
        Shoking(damage * Time::Frame(), &Owner());
    if (!LoseHealth(WholeDamage(damage)))
        Hit();
    else if (bulletType == BulletFeature::Explosion || _dieBehavior == DIEBEHAVIOR::BLOWUP ||
             _attackType == ATTACKTYPE::BOMBER)
        BlowUp();
    else
        Die();
}

void AdventureEnemy::Hit()
{
    PlaySound(_soundHit);
    if (_hitBehavior == HITBEHAVIOR::CANKNOCKBACK)
        KnockBack(_knockBackForce);
    if (_hitBehavior == HITBEHAVIOR::ChasePlayer)
        DetectPlayer(0);
}

void AdventureEnemy::BlowUp()
{
    BeBeaten(); // first, or its own bomb would reach it
    SpawnAnyExplosion();
    if (EnemyBomberAttack* bomber = _attackType == ATTACKTYPE::BOMBER ? Get<EnemyBomberAttack>() : nullptr)
        bomber->BlowUp();
    Destroy();
}

void AdventureEnemy::Die()
{
    isPlaying = isPlayerDetected = false;
    enemyState = ENEMYSTATE::DEATH;
    BeBeaten();
    Stop(_warning);
    Parachute(false);
    ShowIfThere(_warningIconDetectPlayer, false);
    Spawn(_dieFX, PlaceOf(*this));
    EnemySpawnItem::DropOf(*this);
    enemyEffect == ENEMYEFFECT::EXPLOSION ? Splatter() : PlaySound(_soundDie);
    if (enemyEffect == ENEMYEFFECT::FREEZE) {
        Spawn(_dieFrozenFX, _hitPos);
        return Destroy();
    }
    if (enemyEffect == ENEMYEFFECT::SHOKING)
        SetEnemyEffect(ENEMYEFFECT::NONE);
    Animate(*this, "die");
    if (enemyEffect != ENEMYEFFECT::BURNING) // else it disappears with the fire
        Leave(_dieBehavior, 2);
}

void AdventureEnemy::Splatter()
{
    for (int made = 0; made < Random::Whole(2, 5); ++made)
        Spawn(_bloodPuddleFX, PlaceOf(*this) + Scatter(_randomBloodPuddlePoint * 2));
    for (int made = 0; made < Random::Whole(1, 3); ++made)
        SpawnAnyExplosion();
    PlaySound(_soundDieBlow);
}

void AdventureEnemy::SpawnAnyExplosion() const
{
    if (!_explosionFX.empty())
        Spawn(GameKit::OneOf(_explosionFX), PlaceOf(*this));
}

// ---- frost, fire and shock ----

void AdventureEnemy::SetEnemyEffect(ENEMYEFFECT effect)
{
    Stop(_effectEnd);
    enemyEffect = effect;
    HoldPose(*this, effect == ENEMYEFFECT::FREEZE);
    ShowIfThere(_ice, effect == ENEMYEFFECT::FREEZE);
    if (ShakingHelper* shaker = Get<ShakingHelper>())
        effect == ENEMYEFFECT::SHOKING ? shaker->DoShake(true) : shaker->StopShake();
}

bool AdventureEnemy::BeginEffect(ENEMYEFFECT effect, bool isAllowed, float time)
{
    if (isDead || enemyEffect == effect)
        return false;
    SetEnemyEffect(isAllowed ? effect : ENEMYEFFECT::NONE);
    if (isAllowed)
        _effectEnd = After(std::max(time, 0.0f), [this] {
            _effectEnd = nullptr;
            SetEnemyEffect(ENEMYEFFECT::NONE);
            if (isDead)
                Leave(DIEBEHAVIOR::BLOWUP);
        });
    return isAllowed;
}

void AdventureEnemy::Freeze(Object*) { BeginEffect(ENEMYEFFECT::FREEZE, _canBeFreeze, _timeFreeze - 1); }

void AdventureEnemy::Burning(float damage, Object*)
{
    if (BeginEffect(ENEMYEFFECT::BURNING, _canBeBurn, _timeBurn - 1))
        _damagePerFrame = damage;
}

void AdventureEnemy::Shoking(float damage, Object*)
{
    if (BeginEffect(ENEMYEFFECT::SHOKING, _canBeShock, _timeShocking))
        _damagePerFrame = damage;
}

void AdventureEnemy::OnFrame()
{
    const bool hurts = enemyEffect == ENEMYEFFECT::BURNING || enemyEffect == ENEMYEFFECT::SHOKING;
    if (hurts && !isDead && Time::Frame() > 0 && LoseHealth(WholeDamage(_damagePerFrame)))
        Die();
}

}
