#include "games/adventure/adventure.h"
#include "games/adventure/enemies/creature.h"
#include "games/adventure/enemies/smart_projectile_attack.h"
#include "games/adventure/fighting/shots.h"
#include <optional>

namespace adventure {

enum class WeaponsType { None, Melee, Fire, Throw, FireProjectileObj, Spawn };
DESCRIBE_ENUM(WeaponsType, None, Melee, Fire, Throw, FireProjectileObj, Spawn)

/// Patrols between two limits. While it sees the hero it stands still and uses its one weapon.
class EnemyGrounded final : public Creature, public IListener {
public:
    void AnimFire()
    {
        Shoot(_rangeprojectile, Owner(), _rangePoint->WorldPosition().Flat(), {Facing(), 0}, _bulletDamage,
              _bulletSpeed);
        PlaySound(_soundRangAttack);
    }

    void AnimSpawn()
    {
        Object* minion = Spawn(_spawnObj, _spawnPoint->WorldPosition());
        if (Creature* creature = minion->Get<Creature>(); creature && isFacingRight())
            creature->Flip();
        _activeSpawnedObj.push_back(minion);
        PlaySound(_soundSpawnttack);
    }

private:
    void OnStart() override { _startX = PlaceOf(*this)._x; }
    void IOnStopMovingOn() override { HoldPose(*this, _isStop = true); }
    void IOnStopMovingOff() override { HoldPose(*this, _isStop = false); }
    bool IsFree() const { return !isDead && !_blow && !_isStop; }

    // ---- decisions in OnFrame(), movement in OnLateFrame() ----

    void OnFrame() override
    {
        if (!IsFree() || IsHostPaused())
            return;
        _rested += Time::Frame();
        if (_stun || !IsHeroPlaying()) {
            velocity._x = 0;
            return;
        }
        TurnAtEnds();
        if (_attackOnStart)
            return DoAttack(nullptr);
        Object* seen =
            _attackType == WeaponsType::None ? nullptr : Get<CheckTargetHelper>()->CheckTarget(int(Facing()));
        _isDetectingPlayer = seen;
        _isChasing = _isChasing || (seen && _isAllowChasingPlayer);
        if (seen)
            DoAttack(seen);
    }

    void TurnAtEnds()
    {
        if (!_waitingTime) {
            const float way = (PlaceOf(*this)._x - _startX) * Facing();
            const bool isAtLimit = _doPatrol && way > (isFacingRight() ? _localLimitRight : _localLimitLeft);
            if (IsAtWall() || (!_canBeFallDown && IsAtLedge()) || isAtLimit)
                _waitingTime = 0;
        } else if ((*_waitingTime += Time::Frame()) >= _waitingTurn) {
            _waitingTime.reset();
            Flip();
        }
    }

    void OnLateFrame() override
    {
        if (!IsFree() || !GameManager::IsPlaying() || !IsHeroPlaying())
            return;
        if (_stun || _isDetectingPlayer)
            velocity = {};
        else if (_isChasing)
            Chase();
        else {
            Accelerate(Facing() * _moveSpeed);
            if (_waitingTime)
                velocity._x = 0;
            Move();
        }
        if (Animator* animator = Get<Animator>())
            animator->SetNumber("speed", std::abs(velocity._x));
    }

    /// Goes straight at the hero, through everything. If he hides, a flyer waits above him, and a walker gives up.
    void Chase()
    {
        const bool isHidden = IsOnLayer(Hero().Owner(), "HidingZone");
        if (isHidden && _gravity != 0) {
            _isChasing = false;
            return Flip();
        }
        if (!isHidden && DistanceToHero(*this) <= _finishDistance)
            return;
        const Point goal = PlaceOf(Hero()) + Point{0, isHidden ? 5 : _offsetPlayerY};
        Owner().SetWorldPosition(Towards(PlaceOf(*this), goal, _chaseSpeed * Time::Frame()));
        FaceHero();
    }

    // ---- weapons ----

    void DoAttack(Object* target)
    {
        if (_rested >= _attackRate && UseWeapon(target))
            _rested = 0;
    }

    /// Returns true if the enemy needs a rest afterwards.
    bool UseWeapon(Object* target)
    {
        switch (_attackType) {
        case WeaponsType::Melee: _blow = Start(Strike()); return true;
        case WeaponsType::Fire: Animate(*this, "throw"); return true;
        case WeaponsType::Throw: ThrowGrenade(); return true;
        case WeaponsType::Spawn: return SpawnObject();
        case WeaponsType::FireProjectileObj:
            if (SmartProjectileAttack* lobber = Get<SmartProjectileAttack>())
                lobber->Shoot(target); // it reloads by itself
            return false;
        case WeaponsType::None: break;
        }
        return false;
    }

    Routine Strike()
    {
        Animate(*this, "attack");
        co_await Seconds(_meleeAttackCheckPlayer);
        const LayerMask heroes = GameManager::Instance->playerLayer;
        if (!_stun &&
            HurtInCircle(_meleePoint->WorldPosition().Flat(), _meleeAttackZone, heroes, _meleeDamage, Owner()))
            co_await Seconds(_attackRate);
    }

    void ThrowGrenade()
    {
        Object* grenade = Spawn(_grenade, _throwPosition->WorldPosition());
        if (!grenade)
            return;
        Kick(*grenade->Get<Body>(), DirectionOf(isFacingRight() ? _angleThrow : 180 - _angleThrow) * _throwForce);
        Animate(*this, "throw");
    }

    bool SpawnObject()
    {
        std::erase_if(_activeSpawnedObj, [](const Ref<Object>& minion) { return !minion || !minion->IsShown(); });
        if (int(_activeSpawnedObj.size()) >= _maxSpawnActive)
            return false;
        Animate(*this, "spawn");
        return true;
    }

    // ---- hits ----

    void TakeDamage(int damage, Point, Object* instigator, Point3) override
    {
        if (isDead)
            return;
        if (instigator)
            Spawn(_hurtEffect, instigator->WorldPosition());
        LoseHealth(IsBlock(instigator) ? currentHealth : damage) ? Dead() : HitEvent();
    }

    void HitEvent()
    {
        PlaySound(_hurtSound);
        Animate(*this, "hurt");
        Stop(_stun);
        _stun = After(_sockingTime, [this] { velocity = {}; });
    }

    void Dead()
    {
        Stop(_blow);
        BeBeaten();
        PlaySound(_deadSound);
        Spawn(_bonusItem, PlaceOf(*this));
        Animate(*this, "die");
        EnemySpawnItem::DropOf(*this);
        Owner().Remove<SimplePathedMoving>();
        Leave(_dieBehavior);
    }

    float _moveSpeed = 3, _waitingTurn = 0.5f, _sockingTime = 0.5f;
    bool _canBeFallDown = false, _doPatrol = true, _isStop = false;
    float _localLimitLeft = 3, _localLimitRight = 3, _startX = 0;
    std::optional<float> _waitingTime; // seconds that it has stood at an end of its way; unset while it walks
    bool _isAllowChasingPlayer = false, _isChasing = false;
    float _chaseSpeed = 3, _offsetPlayerY = 0.5f, _finishDistance = 0.5f;

    WeaponsType _attackType{};
    bool _attackOnStart = false, _isDetectingPlayer = false;
    float _attackRate = 2, _rested = 0;
    Ref<Object> _meleePoint, _rangePoint, _rangeprojectile, _throwPosition, _grenade, _spawnPoint, _spawnObj;
    float _meleeAttackZone = 0.7f, _meleeAttackCheckPlayer = 0.1f, _bulletSpeed = 10, _angleThrow = 60,
          _throwForce = 300;
    int _meleeDamage = 20, _bulletDamage = 50, _maxSpawnActive = 3;
    std::vector<Ref<Object>> _activeSpawnedObj;

    Ref<Object> _bonusItem, _hurtEffect;
    Clip _soundRangAttack, _soundSpawnttack, _hurtSound, _deadSound;
    Ref<Job> _blow, _stun;

    DESCRIBE(EnemyGrounded, Creature, _moveSpeed, _waitingTurn, _sockingTime, _canBeFallDown, _doPatrol,
             _localLimitLeft, _localLimitRight, _isAllowChasingPlayer, _chaseSpeed, _offsetPlayerY, _finishDistance,
             _attackType, _attackOnStart, _attackRate, _meleePoint, _rangePoint, _rangeprojectile, _throwPosition,
             _grenade, _spawnPoint, _spawnObj, _meleeAttackZone, _meleeAttackCheckPlayer, _bulletSpeed, _angleThrow,
             _throwForce, _meleeDamage, _bulletDamage, _maxSpawnActive, _bonusItem, _hurtEffect, _soundRangAttack,
             _soundSpawnttack, _hurtSound, _deadSound, AnimFire, AnimSpawn)
};
COMPONENT(EnemyGrounded);

}
