#pragma once
#include "games/adventure/enemies/creature.h"

namespace adventure {

enum class STARTACTION { PATROL, AIMPLAYER, CHASING, STAND };
DESCRIBE_ENUM(STARTACTION, PATROL, AIMPLAYER, CHASING, STAND)
enum class STARTBEHAVIOR { NONE, EATING, BURROWUP, PARACHUTE, JUMPUP };
DESCRIBE_ENUM(STARTBEHAVIOR, NONE, EATING, BURROWUP, PARACHUTE, JUMPUP)
enum class ATTACKTYPE { RANGE, MELEE, THROW, CALLMINION, BOMBER, NONE };
DESCRIBE_ENUM(ATTACKTYPE, RANGE, MELEE, THROW, CALLMINION, BOMBER, NONE)
enum class DETECTPLAYER { WalkAndCheckAttack, RunAndCheckAttack, RushIntoPlayer, Alarm };
DESCRIBE_ENUM(DETECTPLAYER, WalkAndCheckAttack, RunAndCheckAttack, RushIntoPlayer, Alarm)
enum class DISMISSDETECTPLAYER { WalkAndPatrol, RunAndPatrol, Stand };
DESCRIBE_ENUM(DISMISSDETECTPLAYER, WalkAndPatrol, RunAndPatrol, Stand)
enum class HITBEHAVIOR { ChasePlayer, NONE, CANKNOCKBACK };
DESCRIBE_ENUM(HITBEHAVIOR, ChasePlayer, NONE, CANKNOCKBACK)
enum class PLAYERDIEBEHAVIOR { IDLE, EATING };
DESCRIBE_ENUM(PLAYERDIEBEHAVIOR, IDLE, EATING)
enum class ENEMYTYPE { ONGROUND, INWATER, FLY };
DESCRIBE_ENUM(ENEMYTYPE, ONGROUND, INWATER, FLY)
enum class ENEMYSTATE { SPAWNING, IDLE, ATTACK, RUSHINTOPLAYER, WALK, RUN, HIT, DEATH, EATING };
enum class ENEMYEFFECT { NONE, BURNING, FREEZE, SHOKING, EXPLOSION };

/// Base of SmartEnemyGrounded and EnemyJumping: how an enemy appears, notices the hero, takes hits and effects, and
/// dies.
class AdventureEnemy : public Creature, public IListener, public ICanFreeze, public ICanBurn, public ICanShock {
public:
    void SetEnemyState(ENEMYSTATE state);
    void SetEnemyEffect(ENEMYEFFECT effect);
    void LookAtPlayer() { _allowLookAtPlayer = true; }
    void FinishSpawning();
    void EatingPlayer() { SetEnemyState(ENEMYSTATE::EATING); }
    virtual void DetectPlayer(float delayChase);
    virtual void DismissDetectPlayer();

    void TakeDamage(int damage, Point force, Object* instigator, Point3) override;
    virtual void TakeDamage(float damage, Point force, Object* instigator, Point hitPosition, BulletFeature bulletType);

    // An enemy has only one effect at a time. A new effect ends the old one. If the effect is the same as before,
    // nothing changes.
    void Freeze(Object* instigator) override;
    void Burning(float damage, Object* instigator) override; // damage per frame
    void Shoking(float damage, Object* instigator) override;

    ENEMYSTATE enemyState{};
    ENEMYEFFECT enemyEffect{};
    bool isPlayerDetected = false, isPlaying = true, isStopping = false;

protected:
    void OnStart() override;
    void OnFrame() override;
    void IGameOver() override;
    void IOnRespawn() override;
    virtual void Parachute(bool) {}
    virtual void Hit();
    virtual void KnockBack(Point) {}
    virtual void Die();

    ATTACKTYPE _attackType{};
    DETECTPLAYER _detectPlayerAct{};
    ENEMYTYPE _enemyType{};
    float _walkSpeed = 3, _moveSpeed = 0, _timeShocking = 2, _waterLimitUp = 0;
    bool _allowLookAtPlayer = false;
    Point _rushIntoPlayerDirection;

private:
    void FindWater();
    void Appear();
    Routine Warn(float delay);
    void RushIntoPlayer();
    bool BeginEffect(ENEMYEFFECT effect, bool isAllowed, float time);
    void BlowUp();
    void Splatter();
    void SpawnAnyExplosion() const;

    STARTACTION _startAction{};
    STARTBEHAVIOR _startBehavior{};
    HITBEHAVIOR _hitBehavior{};
    PLAYERDIEBEHAVIOR _playerDieBehavior{};
    float _spawnDelay = 1, _jumpShowUpForce = 10;
    LayerMask _waterLayer;
    Ref<Object> _warningIconDetectPlayer, _ice, _dieFX, _hitFX, _bloodPuddleFX, _dieFrozenFX;
    std::vector<Ref<Object>> _explosionFX;
    Point _randomHitPoint{0.2f, 0.2f}, _randomBloodPuddlePoint{0.5f, 0.25f}, _hitPos, _knockBackForce;
    bool _canBeFreeze = true, _canBeBurn = true, _canBeShock = true;
    float _timeFreeze = 5, _timeBurn = 2, _damagePerFrame = 0;
    Clip _soundDetectPlayer, _soundHit, _soundDie, _soundDieBlow, _soundSpawn, _soundRushToPlayerAttack;
    Ref<Job> _warning, _effectEnd;

    DESCRIBE(AdventureEnemy, Creature, _attackType, _detectPlayerAct, _enemyType, _walkSpeed, _timeShocking,
             _startAction, _startBehavior, _hitBehavior, _playerDieBehavior, _spawnDelay, _jumpShowUpForce, _waterLayer,
             _warningIconDetectPlayer, _ice, _dieFX, _hitFX, _bloodPuddleFX, _dieFrozenFX, _explosionFX,
             _randomHitPoint, _randomBloodPuddlePoint, _canBeFreeze, _canBeBurn, _canBeShock, _timeFreeze, _timeBurn,
             _soundDetectPlayer, _soundHit, _soundDie, _soundDieBlow, _soundSpawn, _soundRushToPlayerAttack,
             LookAtPlayer, FinishSpawning)
};

}
