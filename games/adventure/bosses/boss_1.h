#pragma once
#include "engine/scene/needed.h"
#include "games/adventure/base/controller_2d.h"
#include "games/adventure/bosses/boss_manager.h"

namespace adventure {

enum class PUNCHTYPE { Auto, OnlySpeedAttack, None };
DESCRIBE_ENUM(PUNCHTYPE, Auto, OnlySpeedAttack, None)
enum class DEAD_BEHAVIOR { FinishLevel, None };
DESCRIBE_ENUM(DEAD_BEHAVIOR, FinishLevel, None)

/// The dragon. By itself, it only walks after the hero and hits him when he is near. Boss1AttackOrder starts all its
/// other attacks.
class BOSS_1 final : public BossManager, public IListener {
public:
    BOSS_1() { health = 10; }
    void Play() override;
    void TakeDamage(int damage, Point, Object*, Point3) override;

    // Each of these begins an attack, and sets a flag for it, such as isSuperAttacking, before it returns.
    void DisappearShowAction() { Attack(DisappearShowCo()); }
    void ThrowStoneCoAction();
    void SpeedAttackCoAction() { Attack(SpeedAttackCo()); }
    void SuperAttackCoAction() { Attack(SuperAttackCo()); }
    void FallingObjectAttackCoAction() { Attack(FallingObjectAttackCo()); }
    void FlyingAttackCoAction(bool throwStone = false, bool throwSpreadBullet = false);
    void TORNADOAttackCoAction() { Attack(TORNADOAttackCo()); }
    void BoomerangAttackCoAction() { Attack(BoomerangAttackCo()); }
    /// Returns true during the attacks in which the dragon can't walk or punch. These are all attacks above except
    /// ThrowStoneCoAction() and SpeedAttackCoAction().
    bool isDoingOtherAttacking() const;

    bool isPlaying = false, isPlayerInRange = false, isMeleeAttacking = false;
    bool disappearing = false, isAttackSpeed = false, isSuperAttacking = false, isFallingObjectAttack = false;
    bool isFlyingAttack = false, isFlyingAttackPrepare = false, isTornadoAttacking = false;
    bool isBoomerangeAttacking = false;

private:
    void OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void IGameOver() override { BreakOff(); }

    // Walking, hitting and dying; defined in boss_1.cpp.
    bool Chases();
    bool WantsToPunch() const;
    void MeleeAttack();
    void IdleDelay(float min, float max);
    bool IsHeroWithin(float radius, const Ref<Object>& of) const;
    Routine BossDieBehavior();
    Routine Explode(int count);

    // The attacks; defined in boss_1_attacks.cpp.
    void Attack(Routine attack);
    void BreakOff();
    Routine DisappearShowCo();
    Routine SpeedAttackCo();
    void SetCharging(bool charges);
    Routine SuperAttackCo();
    Routine FallingObjectAttackCo();
    Routine FlyingAttackCo(bool throwStone, bool throwSpreadBullet);
    Routine Dive();
    void EndFlight();
    Routine TORNADOAttackCo();
    Routine BoomerangAttackCo();
    void CatchBoomerang();

    // The dragon's animation clips call these functions.
    void AnimMeleeAttack();
    void AnimThrowAttack();
    void AnimSpreadAttack();
    void AnimTornatoAttack();
    void AnimBoomerang() { _allowThrowObject = true; }

    float _speed = 1, _gravity = 35, _velocityXSmoothing = 0;
    Point _velocity;
    bool _moving = false;
    Ref<Object> _centerPoint;
    Clip _showupSound;
    std::vector<Ref<Job>> _attacks;

    DEAD_BEHAVIOR _deadBehavior{};
    float _eqTime = 0.3f, _eqSpeed = 60, _eqSize = 1.5f;
    Ref<Object> _dieExplosionFX;
    Point _dieExplosionSize{2, 3};
    Clip _dieExplosionSound;

    PUNCHTYPE _punchType{};
    float MA_rate = 2, _meleeDamageZone = 0.5f;
    double ME_LastAttack = -1000;
    int _givePlayerDamage = 30;
    Ref<Object> MeleePoint;
    Name _animMeleeAttackTrigger = "meleeAttack";
    Clip _attackSound;

    Ref<Object> _disappearPointGroup;
    std::vector<Point> _disappearPoints;
    Clip _disappearSound;

    bool _useTrack = false;
    float _ts_timeToLive = 6;
    int _speadBullet = 5;
    Ref<Object> _attackPoint;
    Ref<Object> Stone;
    Clip _throwSound;

    float _speedAttackTime = 3, Speed = 5; // Speed: how many times faster the dragon walks in this attack
    bool _speedAttackUseGhostFX = true;
    Clip _speedAttackSound;

    bool _useWaveAnimation = true;
    Ref<Object> SuperAttackBullet;
    float _delayPerAttack = 1.5f;
    int _attackTimes = 5;
    Clip _superAttackSound;

    int _numberBulletFA = 4;
    float _delayFA = 1, _speedFA = 30, _spaceFA = 2, _distancePlayerHeadFA = 5;
    Ref<Object> _fallingAttackBullet;
    LayerMask _layerGround;
    Clip _soundBPrepareFA, _soundAttackFA;

    Ref<Object> _flyPointGroup, FlyingAttackBeginFX, FlyingAttackEndFX, _spreadBullet;
    std::vector<Point> _flyPoints;
    float _fly_speed = 3, _waitingBeforeAttack = 1, _flyAttackSpeed = 5;
    int _flyingAttackDamage = 30;
    Clip _soundFlyingAttackPrepare, _soundFlyingAttackExplosion, _airAttackSound, _spreadBulletAttackSound;

    Name TA_Trigger = "tornadoAttack";
    bool TA_twoDirection = true, TA_earthQuakeFX = true, TA_allowSpawn = false;
    int TA_damagePerBullet = 50, TA_numberOfTornado = 1;
    float TA_bulletSpeed = 5, TA_timneDelayTornado = 1;
    Ref<Object> TA_Tornado;
    Clip TA_sound;

    Ref<Object> BA_startPoint;
    Ref<Object> BA_bullet, _boomerang;
    // The boomerang flies out and back in 180 / BA_bulletSpeed seconds. With the default value, this takes a minute.
    // The dragon in the game uses 70 instead, which is set in fights.py.
    float BA_distance = 8, BA_bulletSpeed = 3;
    bool _allowThrowObject = false;
    Clip BA_soundBegin, BA_soundEnd;

    DESCRIBE(BOSS_1, BossManager, _speed, _gravity, _centerPoint, _showupSound, _deadBehavior, _eqTime, _eqSpeed,
             _eqSize, _dieExplosionFX, _dieExplosionSize, _dieExplosionSound, _punchType, MA_rate, _meleeDamageZone,
             _givePlayerDamage, MeleePoint, _animMeleeAttackTrigger, _attackSound, _disappearPointGroup,
             _disappearSound, _useTrack, _ts_timeToLive, _speadBullet, Stone, _attackPoint, _throwSound,
             _speedAttackTime, Speed, _speedAttackUseGhostFX, _speedAttackSound, _useWaveAnimation, SuperAttackBullet,
             _delayPerAttack, _attackTimes, _superAttackSound, _numberBulletFA, _delayFA, _speedFA, _spaceFA,
             _distancePlayerHeadFA, _fallingAttackBullet, _layerGround, _soundBPrepareFA, _soundAttackFA,
             _flyPointGroup, FlyingAttackBeginFX, FlyingAttackEndFX, _spreadBullet, _fly_speed, _waitingBeforeAttack,
             _flyAttackSpeed, _flyingAttackDamage, _soundFlyingAttackPrepare, _soundFlyingAttackExplosion,
             _airAttackSound, _spreadBulletAttackSound, TA_Trigger, TA_twoDirection, TA_earthQuakeFX,
             TA_damagePerBullet, TA_numberOfTornado, TA_bulletSpeed, TA_timneDelayTornado, TA_Tornado, TA_sound,
             BA_bullet, BA_startPoint, BA_distance, BA_bulletSpeed, BA_soundBegin, BA_soundEnd, AnimMeleeAttack,
             AnimThrowAttack, AnimSpreadAttack, AnimTornatoAttack, AnimBoomerang)
};

}
