#include "games/adventure/adventure.h"
#include "games/adventure/enemies/creature.h"
#include "games/adventure/fighting/explosives.h"
#include "games/adventure/fighting/shots.h"

namespace adventure {

enum class HealthType { HitToKill, HealthAmount, Immortal };
DESCRIBE_ENUM(HealthType, HitToKill, HealthAmount, Immortal)

/// Walks to and fro between walls and ledges. It may hurry while the hero is near, and shoot at him.
class EnemyAI : public Creature {
public:
    void TakeDamage(int damage, Point, Object* instigator, Point3) override
    {
        if (_healthType == HealthType::Immortal || isDead)
            return;
        if (instigator)
            Spawn(_hurtEffect, instigator->WorldPosition());
        const bool isSpent = _healthType == HealthType::HitToKill ? ++_hits >= _maxHitToKill : LoseHealth(damage);
        if (isSpent || IsBlock(instigator) || (instigator && instigator->Get<Grenade>()))
            BeBeaten();
        HitEvent();
    }

protected:
    void OnFrame() override
    {
        if (GameManager::Instance->State == GameManager::GameState::Finish)
            return SwitchOn(false);
        if (!_isPlaying || _isSocking)
            return;
        _reloaded += Time::Frame();
        if (IsAtWall() || (!_ignoreCheckGroundAhead && IsAtLedge())) {
            Flip();
            velocity._x = 0;
        }
        if (_isUseProjectile && _reloaded >= _fireRate)
            FireIfHeroIsAhead();
    }

    void OnLateFrame() override
    {
        if (!GameManager::IsPlaying() || !_isPlaying)
            return;
        Accelerate(_isSocking ? 0 : Facing() * _moveSpeed * (IsInAHurry() ? _moveFastMultiple : 1));
        Move();
    }

    virtual void HitEvent()
    {
        PlaySound(_hurtSound);
        Spawn(_hurtEffect, PlaceOf(*this));
        Stop(_recovery);
        _isPlaying = false;
        _recovery = After(0.35f, [this] {
            velocity = {};
            _isPlaying = true;
            if (isDead)
                Dead();
        });
    }

    virtual void Dead()
    {
        _isPlaying = false;
        Stop(_recovery);
        PlaySound(_deadSound);
        EnemySpawnItem::DropOf(*this);
        Leave(_dieBehavior);
    }

    HealthType _healthType{};
    int _maxHitToKill = 1, _hits = 0;
    bool _isPlaying = true, _isSocking = false;

private:
    bool IsInAHurry() const
    {
        const Point middle = PlaceOf(*this) + Point{0, 0.5f}, half{_movingDetectPlayerDistance, 0};
        return _moveFastWhenDetectPlayer &&
               Physics::Line(middle - half, middle + half, {GameManager::Instance->playerLayer});
    }

    void FireIfHeroIsAhead()
    {
        const Point muzzle = (_pointSpawn ? *_pointSpawn : Owner()).WorldPosition().Flat(), ahead{Facing(), 0};
        if (!IsHero(Physics::Ray(muzzle, ahead, _detectDistance, {_shootableLayer, &Owner()})._object))
            return;
        _reloaded = 0;
        Shoot(_projectile, Owner(), muzzle, ahead);
        PlaySound(_fireSound);
    }

    float _moveSpeed = 3, _movingDetectPlayerDistance = 5, _moveFastMultiple = 2;
    bool _ignoreCheckGroundAhead = false, _moveFastWhenDetectPlayer = false, _isUseProjectile = false;
    Ref<Object> _hurtEffect, _pointSpawn, _projectile;
    Clip _hurtSound, _deadSound, _fireSound;
    LayerMask _shootableLayer;
    float _fireRate = 1, _detectDistance = 10, _reloaded = 0;
    Ref<Job> _recovery;

    DESCRIBE(EnemyAI, Creature, _healthType, _maxHitToKill, _moveSpeed, _movingDetectPlayerDistance, _moveFastMultiple,
             _ignoreCheckGroundAhead, _moveFastWhenDetectPlayer, _isUseProjectile, _hurtEffect, _pointSpawn,
             _projectile, _hurtSound, _deadSound, _fireSound, _shootableLayer, _fireRate, _detectDistance)
};
COMPONENT(EnemyAI);

/// A patrolling enemy that triggers its animator when it is hit and when it is beaten.
class MonsterSimpleAI : public EnemyAI {
protected:
    void HitEvent() override
    {
        EnemyAI::HitEvent();
        isDead ? Dead() : Animate(*this, _hitEventName);
    }
    void Dead() override
    {
        Animate(*this, _deadEventName);
        EnemyAI::Dead();
    }

private:
    Name _hitEventName = "n/a", _deadEventName = "n/a";

    DESCRIBE(MonsterSimpleAI, EnemyAI, _hitEventName, _deadEventName)
};
COMPONENT(MonsterSimpleAI);

/// A snail that hides in its shell when one more hit would beat it. If nobody hits it there, it comes out again, and
/// the earlier hits no longer count.
class MonsterSnail final : public EnemyAI {
    void OnStart() override { _healthType = HealthType::HitToKill; }

    void HitEvent() override
    {
        EnemyAI::HitEvent();
        if (isDead)
            Dead();
        else if (_hits == _maxHitToKill - 1)
            _inShell = Start(StayInShell());
    }

    Routine StayInShell()
    {
        Animate(*this, "hit", _isSocking = true);
        co_await Seconds(_timeBackToAlive - 1);
        Animate(*this, "shake");
        co_await Seconds(1);
        Animate(*this, "hit", _isSocking = false);
        _hits = 0;
    }

    void Dead() override
    {
        Stop(_inShell);
        EnemyAI::Dead();
    }

    float _timeBackToAlive = 3;
    Ref<Job> _inShell;

    DESCRIBE(MonsterSnail, EnemyAI, _timeBackToAlive)
};
COMPONENT(MonsterSnail);

/// A bird that follows the hero through the air once it is woken. When the hero is put back to a checkpoint, the bird
/// returns to the place where it began.
class BirdAI final : public MonsterSimpleAI, public IListener {
public:
    void Wake() { _isChasing = _chasePlayer && !isDead; }

private:
    void OnStart() override { _perch = PlaceOf(*this); }

    void IOnRespawn() override
    {
        _isChasing = false;
        if (!isDead)
            Owner().SetWorldPosition(_perch);
    }

    void OnLateFrame() override
    {
        if (!_isChasing || !_isPlaying)
            return EnemyAI::OnLateFrame();
        if (!IsHeroPlaying() || DistanceToHero(*this) <= _finishDistance)
            return;
        const Point goal = PlaceOf(Hero()) + Point{0, _offsetPlayerY};
        Owner().SetWorldPosition(Towards(PlaceOf(*this), goal, _chaseSpeed * Time::Frame()));
        FaceHero();
    }

    bool _chasePlayer = true, _isChasing = false;
    float _chaseSpeed = 3, _offsetPlayerY = 0.5f, _finishDistance = 0.5f;
    Point _perch;

    DESCRIBE(BirdAI, MonsterSimpleAI, _chasePlayer, _chaseSpeed, _offsetPlayerY, _finishDistance)
};
COMPONENT(BirdAI);

class BirdDetectPlayerHelper final : public TriggerEvent {
    void OnContactPlayer() override
    {
        if (_bird)
            _bird->Wake();
    }
    Ref<BirdAI> _bird;

    DESCRIBE(BirdDetectPlayerHelper, TriggerEvent, _bird)
};
COMPONENT(BirdDetectPlayerHelper);

}
