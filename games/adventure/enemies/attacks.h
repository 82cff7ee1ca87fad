#pragma once
// The five attacks of enemies that walk on the ground (SmartEnemyGrounded). The enemy decides when to attack, and plays
// an animation clip. At the right moment, this clip calls the function that strikes or shoots.
#include "engine/scene/needed_or_own.h"
#include "games/adventure/base/contract.h"

namespace adventure {

/// The pause after an attack. The enemy can't attack again until it is over.
class Cooldown {
public:
    bool IsOver() const { return Time::Now() > _until; }
    void Begin(float seconds) { _until = Time::Now() + seconds; }

private:
    double _until = -1;
};

class EnemyRangeAttack final : public Component {
public:
    /// Returns true if the enemy may shoot now. In this case, the call also begins the pause before the next shot.
    bool AllowAction();
    void Shoot(bool isFacingRight);

private:
    bool _allowAimPlayer = true;
    NeededOrOwn<Object> _firePoint;
    Ref<Object> _bullet;
    float _bulletSpeed = 10, _shootingRate = 2, _multiShootRate = 0.2f;
    int _damage = 30, _multiShoot = 1, _multiShootCounter = 0;
    Clip _soundAttack;
    Cooldown _pause;

    DESCRIBE(EnemyRangeAttack, Component, _allowAimPlayer, _firePoint, _bullet, _bulletSpeed, _shootingRate,
             _multiShootRate, _damage, _multiShoot, _soundAttack)
};

class EnemyMeleeAttack final : public Component {
public:
    bool AllowAction() const { return _pause.IsOver(); }
    bool CheckPlayer(bool isFacingRight) const;
    void Action() { _pause.Begin(_meleeRate); }
    void Check4Hit();

    Ref<Object> MeleeObj; // the weapon; only shown if the enemy uses this attack

private:
    LayerMask _targetPlayer;
    Needed<Object> _meleePoint;
    Ref<Object> _checkPoint;
    float _detectDistance = 1, _meleeRate = 1, _meleeAttackZone = 0.7f;
    int _meleeDamage = 20;
    std::vector<Clip> _soundAttacks;
    Cooldown _pause;

    DESCRIBE(EnemyMeleeAttack, Component, MeleeObj, _targetPlayer, _checkPoint, _meleePoint, _detectDistance,
             _meleeRate, _meleeAttackZone, _meleeDamage, _soundAttacks)
};

enum class ThrowAction { WaitPlayerInRange, ThrowAuto };
DESCRIBE_ENUM(ThrowAction, WaitPlayerInRange, ThrowAuto)

class EnemyThrowAttack final : public Component {
public:
    bool AllowAction() const { return _pause.IsOver(); }
    bool CheckPlayer() const;
    void Action() { _pause.Begin(_throwRate); }
    void Throw(bool isFacingRight);

    ThrowAction throwAction{};

private:
    float _angleThrow = 60, _throwForce = 300, _addTorque = 100, _throwRate = 0.5f;
    float _delayWhenContactGround = 0, _radius = 3, _radiusDetectPlayer = 5;
    int _makeDamage = 100;
    Needed<Object> _throwPosition;
    Ref<Object> _grenade, _fireFX, _checkPoint;
    LayerMask _targetPlayer;
    Cooldown _pause;

    DESCRIBE(EnemyThrowAttack, Component, throwAction, _angleThrow, _throwForce, _addTorque, _throwRate,
             _delayWhenContactGround, _radius, _radiusDetectPlayer, _makeDamage, _throwPosition, _grenade, _fireFX,
             _checkPoint, _targetPlayer)
};

class EnemyCallMinion final : public Component {
public:
    int numberEnemyLive() const;
    bool CanCallMinion() const;
    void CallMinion(bool isFacingRight) { _calling = Start(Call(isFacingRight ? 1 : -1)); }

private:
    Routine Call(float side);

    Ref<Object> _minion;
    LayerMask _layerAsGround;
    float _delayCallMin = 3, _delayCallMax = 6, _distanceMin = 1, _distanceMax = 3;
    int _numberMinionMax = 3;
    std::vector<Ref<Object>> _listEnemy;
    Ref<Job> _calling;
    Cooldown _pause;

    DESCRIBE(EnemyCallMinion, Component, _minion, _layerAsGround, _delayCallMin, _delayCallMax, _distanceMin,
             _distanceMax, _numberMinionMax)
};

/// A bomb that the enemy carries. After Attack() is called, it waits until the hero is near. Then the enemy blinks, and
/// blows up.
class EnemyBomberAttack final : public Component {
public:
    void Attack();
    void BlowUp();

private:
    Routine WaitAndGoOff();

    LayerMask _targetPlayer;
    Ref<Object> _checkPoint, _enemyBomb;
    float _checkRadius = 2, _damageRadius = 5, _delayBlowUp = 1;
    int _damageMax = 100;
    Clip _soundActiveBomb;
    bool _isArmed = false, _isBlewUp = false;

    DESCRIBE(EnemyBomberAttack, Component, _targetPlayer, _checkPoint, _enemyBomb, _checkRadius, _damageRadius,
             _delayBlowUp, _damageMax, _soundActiveBomb)
};

}
