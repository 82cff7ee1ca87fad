#include "engine/physics/body.h"
#include "engine/scene/needed.h"
#include "games/adventure/adventure.h"
#include "games/adventure/bosses/boss_manager.h"
#include "games/kit/chance.h"
#include <cmath>

namespace adventure {

/// A boss that can be hurt from the start. Beating it ends the layout if _isBoss is set; otherwise it just disappears.
class SimpleBoss : public BossManager {
protected:
    void OnStart() override { MakeHealthBar(); }
    virtual void OnHit() {}

private:
    void TakeDamage(int damage, Point, Object*, Point3) final
    {
        if (!CanBeHurt())
            return;
        LoseHealth(damage);
        OnHit();
        if (!isDead)
            return;
        PlaySound(_deadSound);
        Animate(*this, "Dead");
        if (!_isBoss)
            return DropAndGo();
        GameManager::Instance->MissionStarCollected = 3;
        GameManager::Instance->GameFinish();
    }

    void DisableBoss() final
    {
        BossManager::DisableBoss();
        Destroy();
    }

    bool _isBoss = false;

    DESCRIBE(SimpleBoss, BossManager, _isBoss)
};

/// The monkey. It stays in its place, looks at the hero and throws.
class BOSS_2 final : public SimpleBoss {
    void Play() override
    {
        if (!_attacking && !isDead)
            _attacking = Start(Attack());
    }

    void OnFrame() override
    {
        if (!isDead)
            LookAtPlayer();
    }

    Routine Attack()
    {
        for (;;) {
            Animate(*this, "Attack");
            co_await Seconds(Random::Number(MinAttackTime, MaxAttackTime));
            co_await Until([] { return GameManager::IsPlaying(); });
        }
    }

    void ThrowStone() // called by the animation clip
    {
        PlaySound(_throwSound);
        Spawn(Stone, _attackPoint->WorldPosition());
    }

    Ref<Object> _attackPoint;
    Ref<Object> Stone;
    float MinAttackTime = 2, MaxAttackTime = 4;
    Clip _throwSound;
    Ref<Job> _attacking;

    DESCRIBE(BOSS_2, SimpleBoss, Stone, _attackPoint, MinAttackTime, MaxAttackTime, _throwSound, ThrowStone)
};
COMPONENT(BOSS_2);

/// The eagle. It drifts from point to point, swoops at the hero, and flies off after that and after every hit.
class BOSS_3 final : public SimpleBoss, public HearsTrigger {
    enum class Flight { Drifting, Charging, Retreating };

    void Play() override { Start(AttackCo()); }

    void OnStart() override
    {
        SimpleBoss::OnStart();
        _waypoints = PlacesIn(PointBackUps);
        FlyOn(Flight::Drifting);
    }

    void FlyOn(Flight flight)
    {
        _flight = flight;
        _waypoint = GameKit::OneOf(_waypoints);
        Animate(*this, "isCharging", flight == Flight::Charging);
    }
    void BackUp() { FlyOn(Flight::Retreating); }

    Routine AttackCo()
    {
        co_await Seconds(std::max(Random::Number(_attackMin, _attackMax) - 1, 0.0f));
        co_await Until([] { return GameManager::IsPlaying(); });
        co_await Seconds(1);
        FlyOn(Flight::Charging);
        PlaySound(_attackSound);
    }

    void OnFrame() override
    {
        if (isDead)
            return;
        const float before = PlaceOf(*this)._x;
        if (_flight == Flight::Charging) {
            if (FlyTowards(PlaceOf(Hero()), _speedAttack) || Hero().isDead)
                BackUp();
        } else if (FlyTowards(_waypoint, _speedFly * (_flight == Flight::Retreating ? 2 : 0.5f))) {
            if (_flight == Flight::Retreating)
                Start(AttackCo());
            FlyOn(Flight::Drifting);
        }
        Face(PlaceOf(*this)._x - before);
    }

    void OnHit() override
    {
        BackUp();
        if (!isDead)
            return;
        Get<Body>()->SetKind(BodyKind::Dynamic);
        Get<Body>()->AddForce({0, 200});
    }

    void HearTriggerStay(const Contact& contact) override
    {
        if (!IsHero(contact._object) || !Hero().isPlaying || Time::Now() < _nextDamage)
            return;
        _nextDamage = Time::Now() + _rateDamage;
        const Point speed = Hero().velocity;
        Hero().SetForce({Sign(PlaceOf(Hero())._x - PlaceOf(*this)._x) * Clamp(std::abs(speed._x), 10, 15),
                         -Sign(speed._y) * Clamp(std::abs(speed._y), 5, 15)});
        if (DamageToPlayer != 0)
            Hero().TakeDamage(DamageToPlayer, {}, &Owner(), {});
    }

    Ref<Object> PointBackUps; // its children are the waypoints
    std::vector<Point> _waypoints;
    Point _waypoint;
    Flight _flight{};
    float _speedFly = 3, _speedAttack = 0, _attackMin = 5, _attackMax = 10, _rateDamage = 0.2f;
    int DamageToPlayer = 0;
    double _nextDamage = 0;
    Clip _attackSound;

    DESCRIBE(BOSS_3, SimpleBoss, PointBackUps, _speedFly, _speedAttack, _attackMin, _attackMax, _rateDamage,
             DamageToPlayer, _attackSound, BackUp)
};
COMPONENT(BOSS_3);

}
