// Enemies that wait in one place for the hero.
#include "engine/draw/line.h"
#include "engine/physics/flat/joints.h"
#include "engine/scene/needed.h"
#include "games/adventure/adventure.h"
#include "games/adventure/enemies/creature.h"
#include "games/adventure/fighting/shots.h"
#include <optional>

namespace adventure {

/// A fish that turns towards the direction of its leap, and leaps.
class MonsterFish final : public Creature {
public:
    void Attack()
    {
        Owner().SetAngle(DegreesOf(-_attackDirection));
        After(_delayAttack, [this] {
            if (isDead)
                return;
            PlaySound(_soundAttack);
            Get<Body>()->SetKind(BodyKind::Dynamic);
            Kick(*Get<Body>(), Direction(_attackDirection) * _attackForce);
        });
    }

private:
    void TakeDamage(int, Point, Object*, Point3) override
    {
        if (isDead)
            return;
        BeBeaten();
        PlaySound(_soundDead);
        EnemySpawnItem::DropOf(*this);
        Spawn(_destroyEffect, PlaceOf(*this));
        Get<Body>()->SetKind(BodyKind::Dynamic);
        Get<Body>()->SetVelocity({});
    }

    Point _attackDirection{0, 1};
    float _attackForce = 750, _delayAttack = 0.35f;
    Clip _soundAttack, _soundDead;

    DESCRIBE(MonsterFish, Creature, _attackDirection, _attackForce, _delayAttack, _soundAttack, _soundDead)
};
COMPONENT(MonsterFish);

class MonsterFishDetect final : public TriggerEvent {
    void OnContactPlayer() override
    {
        if (_monster)
            _monster->Attack();
        Destroy();
    }
    Ref<MonsterFish> _monster;

    DESCRIBE(MonsterFishDetect, TriggerEvent, _monster)
};
COMPONENT(MonsterFishDetect);

/// Hangs on a springy rope.
class MonsterIV final : public Creature {
    void OnLateFrame() override { Get<Line>()->SetPoints({_linePoint->WorldPosition(), Owner().WorldPosition()}); }

    void TakeDamage(int, Point, Object*, Point3) override
    {
        if (isDead)
            return;
        BeBeaten();
        PlaySound(_soundDead);
        EnemySpawnItem::DropOf(*this);
        Get<SpringJoint>()->SwitchOn(false);
        Get<Line>()->SwitchOn(false);
        Get<Body>()->SetKind(BodyKind::Dynamic);
        Get<Body>()->SetVelocity({});
        Kick(*Get<Body>(), {0, 300});
        Leave(DIEBEHAVIOR::NORMAL);
    }

    Needed<Object> _linePoint;
    Clip _soundDead;

    DESCRIBE(MonsterIV, Creature, _linePoint, _soundDead)
};
COMPONENT(MonsterIV);

class DetectMonsterFalling final : public TriggerEvent {
    void OnContactPlayer() override
    {
        if (!_monsterIV)
            return;
        PlaySound(_soundShowUp);
        _monsterIV->SetKind(BodyKind::Dynamic);
    }
    Ref<Body> _monsterIV;
    Clip _soundShowUp;

    DESCRIBE(DetectMonsterFalling, TriggerEvent, _monsterIV, _soundShowUp)
};
COMPONENT(DetectMonsterFalling);

/// Pops up, throws at the hero and hides again. While it hides, nothing can touch it.
class EnemyHitAndHide final : public Creature {
public:
    void AnimThrow()
    {
        if (isDead || !IsHeroPlaying())
            return;
        PlaySound(_soundThrow);
        const Point from = _throwPoint->WorldPosition().Flat();
        Shoot(_projectile, Owner(), from, Direction(Hero().Centre() - from));
    }

private:
    void OnEnable() override
    {
        Stop(_lurking); // the old routine still runs after an ambush has switched this enemy off and on
        if (!isDead)
            _lurking = Start(Lurk());
    }
    void OnLateFrame() override
    {
        if (!isDead && Get<Collider>()->IsOn())
            Fall();
    }

    void ShowUp(bool isUp)
    {
        Animate(*this, "showUp", isUp);
        Get<Collider>()->SwitchOn(isUp);
    }

    Routine Lurk()
    {
        for (ShowUp(false);;) {
            co_await Until([this] { return IsOn() && IsHeroPlaying() && Get<CheckTargetHelper>()->CheckTarget(1); });
            ShowUp(true);
            co_await Seconds(0.5f);
            if (IsHeroPlaying())
                FaceHero();
            Animate(*this, "throw");
            co_await Seconds(1.5f);
            ShowUp(false);
            co_await Seconds(Random::Number(_showRandomMin, _showRandomMax));
        }
    }

    void TakeDamage(int damage, Point, Object*, Point3) override
    {
        if (!TakeHit(damage, _soundHit, _soundDead))
            return;
        Stop(_lurking);
        if (_dieBehavior == DIEBEHAVIOR::NORMAL)
            DropOut({0, 5}, 20);
        Leave(_dieBehavior);
    }

    float _showRandomMin = 1, _showRandomMax = 2;
    Needed<Object> _throwPoint;
    Ref<Object> _projectile;
    Clip _soundHit, _soundDead, _soundThrow;
    Ref<Job> _lurking;

    DESCRIBE(EnemyHitAndHide, Creature, _showRandomMin, _showRandomMax, _projectile, _throwPoint, _soundHit, _soundDead,
             _soundThrow, AnimThrow)
};
COMPONENT(EnemyHitAndHide);

enum class AttackType { Auto, DetectPlayer };
DESCRIBE_ENUM(AttackType, Auto, DetectPlayer)

/// Drops on its thread and climbs back, from the start or once it has seen the hero.
class EnemySpider final : public Creature {
    void OnEnable() override
    {
        if (_start)
            Owner().SetWorldPosition(*_start + _localUpPoint);
    }
    void OnStart() override { _start = PlaceOf(*this); }

    void OnFrame() override
    {
        if (isDead)
            return;
        if (!_climbing && (_attackType == AttackType::Auto || Get<CheckTargetHelper>()->CheckTarget(1)))
            _climbing = Start(GoUpAndDown());
    }
    void OnLateFrame() override { Get<Line>()->SetPoints({*_start + _localUpPoint, PlaceOf(*this)}); }

    Routine Travel(Point from, Point to, float speed)
    {
        for (float part = 0; part < 1; co_await NextFrame()) {
            part = std::min(part + speed * Time::Frame(), 1.0f);
            Owner().SetWorldPosition(*_start + Lerp(from, to, part));
        }
    }

    Routine GoUpAndDown()
    {
        for (;;) {
            PlaySoundNear(*this, _soundAttack);
            co_await Travel(_localUpPoint, _localDownPoint, _speedDown);
            co_await Seconds(_waitAtBottom);
            co_await Travel(_localDownPoint, _localUpPoint, _speedUp);
            co_await Seconds(_waitAtTop);
        }
    }

    void TakeDamage(int damage, Point, Object*, Point3) override
    {
        if (!TakeHit(damage, _soundHit, _soundDie))
            return;
        Stop(_climbing);
        Get<Line>()->SwitchOn(false);
        DropOut({0, 5}, 20);
        Leave(DIEBEHAVIOR::NORMAL, 1.5f);
    }

    AttackType _attackType{};
    float _speedDown = 5, _speedUp = 2; // the whole way takes 1 / speed seconds
    float _waitAtBottom = 1, _waitAtTop = 0.5f;
    Point _localUpPoint, _localDownPoint{0, -3};
    Clip _soundAttack, _soundHit, _soundDie;
    std::optional<Point> _start;
    Ref<Job> _climbing;

    DESCRIBE(EnemySpider, Creature, _attackType, _speedDown, _speedUp, _waitAtBottom, _waitAtTop, _localUpPoint,
             _localDownPoint, _soundAttack, _soundHit, _soundDie)
};
COMPONENT(EnemySpider);

}
