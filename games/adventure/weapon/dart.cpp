#include "engine/scene/needed.h"
#include "games/adventure/adventure.h"

namespace adventure {

/// The hero's dart: hops along the ground, ever lower, and hurts the first thing that it meets.
class BouncingBullet final : public Component {
public:
    void Init(Point direction, Object* owner)
    {
        _velocity = {};
        _bouncingForce = _bounceForce;
        _direction = direction;
        _spared = owner;
        After(0.2f, [this] { AllowHitOwner(); });
    }
    void AllowHitOwner() { _spared = nullptr; }
    void Flip() { _direction._x = -_direction._x; }

private:
    void OnLateFrame() override
    {
        if (Time::Frame() == 0)
            return;
        Controller2D& controller = *Get<Controller2D>();
        const Controller2D::CollisionInfo& met = controller.collisions;
        _velocity = {_direction._x * _moveSpeed, _velocity._y - _gravity * Time::Frame()};
        controller.Move(_velocity * Time::Frame());
        if (met.above)
            _velocity._y = 0;
        if (CheckContactEnemy(controller))
            return Burst();
        if (const Ref<Object> wall = met.left ? met.hitLeft : met.hitRight; wall && wall != _spared) {
            Strike(*wall); // a solid thing, such as a crate, stops the dart before CheckContactEnemy() can find it
            return Burst();
        }
        if (met.below && met.hitBelowObj != _spared)
            Jump();
        else if (PlaceOf(*this)._y < CameraFollow::Instance->_min._y)
            Destroy();
    }

    bool CheckContactEnemy(const Controller2D& controller)
    {
        const Point low = controller.Box().BoundsMin().Flat(), high = controller.Box().BoundsMax().Flat();
        for (const CastHit& hit : Physics::InBox((low + high) / 2, (high - low) * 0.9f, 0, {_damageLayer, &Owner()}))
            if (hit._object != _spared.Get() && Strike(*hit._object))
                return true;
        return false;
    }

    bool Strike(Object& target) { return Hurt(target, 1, &Owner(), {}, PlaceOf(*this)); }

    void Jump()
    {
        Spawn(_bouncingFX, PlaceOf(*this));
        _velocity._y = _bouncingForce -= _reduceForcePerImpact;
        if (_bouncingForce <= 0)
            Destroy();
    }

    void Burst()
    {
        Spawn(_destroyFX, PlaceOf(*this));
        Destroy();
    }

    float _gravity = 20, _moveSpeed = 5, _bounceForce = 5, _bouncingForce = 0, _reduceForcePerImpact = 0.5f;
    Point _velocity, _direction{1, 0};
    LayerMask _damageLayer;
    Ref<Object> _bouncingFX, _destroyFX;
    Ref<Object> _spared; // the thrower, for a moment

    DESCRIBE(BouncingBullet, Component, _gravity, _moveSpeed, _bounceForce, _reduceForcePerImpact, _damageLayer,
             _bouncingFX, _destroyFX, Flip)
};
COMPONENT(BouncingBullet);

/// The hero's weapon: spends a dart and throws it.
class RangeAttack final : public Component, public IRangeAttack {
    bool Fire(bool) override
    {
        const bool isFree = DefaultValue::HasEndlessDarts() || LevelMapType::Instance->playerUnlimitedBullet;
        const bool hasDart = isFree || GlobalValue::Bullets() > 0 || GameManager::Instance->hideGUI;
        if (!hasDart || Time::Now() <= _nextFire)
            return false;
        _nextFire = Time::Now() + _fireRate;
        if (!isFree)
            GlobalValue::SetBullets(GlobalValue::Bullets() - 1);
        After(_fireDelay, [this] { Throw(); });
        return true;
    }

    void Throw()
    {
        const bool isAtWall = Hero().wallSliding;
        const float side = Sign(Owner().Scale()._x) * (_inverseDirection || isAtWall ? -1 : 1);
        const Point3 hand = FirePoint->WorldPosition();
        Object* dart = Spawn(_bouncingBullet, Point{isAtWall ? PlaceOf(Hero())._x : hand._x, hand._y});
        dart->Get<BouncingBullet>()->Init({side, 0}, &Owner());
        PlaySound(_soundAttack);
    }

    Needed<Object> FirePoint;
    Ref<Object> _bouncingBullet;
    float _fireDelay = 0, _fireRate = 0;
    double _nextFire = -1;
    bool _inverseDirection = false;
    Clip _soundAttack;

    DESCRIBE(RangeAttack, Component, FirePoint, _bouncingBullet, _fireDelay, _fireRate, _inverseDirection, _soundAttack)
};
COMPONENT(RangeAttack);

}
