#include "games/adventure/enemies/creature.h"
#include "engine/motion/follow.h"
#include "games/adventure/adventure.h"
#include <algorithm>

namespace adventure {

void Creature::OnCreate()
{
    _controller = Get<Controller2D>();
    currentHealth = _health;
    // Removes an enemy that has fallen out of the level. An ambush (GroupEnemySystem) would wait for this enemy for
    // ever.
    Every(1, [this] {
        if (CameraFollow::Instance && PlaceOf(*this)._y < CameraFollow::Instance->_min._y - 4)
            Destroy();
    });
}

void Creature::Flip()
{
    const Point3 scale = Owner().Scale();
    Owner().SetScale(Point3{-scale._x, scale._y, scale._z});
}

void Creature::FaceHero()
{
    if ((PlaceOf(Hero())._x - PlaceOf(*this)._x) * Facing() < -0.1f) // right above the hero it would keep turning
        Flip();
}

bool Creature::IsAtWall() const
{
    return isFacingRight() ? _controller->collisions.right : _controller->collisions.left;
}
bool Creature::IsAtLedge() const
{
    return _controller->collisions.below && !_controller->isGrounedAhead(isFacingRight());
}

void Creature::Accelerate(float goalSpeed)
{
    const float time = _controller->collisions.below ? 0.1f : 0.2f;
    velocity._x = Glide(velocity._x, goalSpeed, _velocityXSmoothing, time, Time::Frame());
    velocity._y -= _gravity * Time::Frame();
}

void Creature::Move()
{
    if (Time::Frame() == 0)
        return;
    _controller->Move(velocity * Time::Frame());
    if (_controller->collisions.above || _controller->collisions.below)
        velocity._y = 0;
}

void Creature::Fall()
{
    velocity._y -= _gravity * Time::Frame();
    Move();
}

bool Creature::LoseHealth(int damage)
{
    currentHealth = int(std::clamp<int64_t>(int64_t(currentHealth) - damage, 0, _health));
    if (!_healthBar && currentHealth > 0)
        _healthBar = HealthBarEnemyNew::MakeFor(*this, _healthbarObj, _healthBarOffset);
    if (_healthBar)
        _healthBar->UpdateValue(float(currentHealth) / float(_health));
    return currentHealth == 0;
}

bool Creature::TakeHit(int damage, const Clip& soundHit, const Clip& soundDead)
{
    if (isDead)
        return false;
    const bool isLast = LoseHealth(damage);
    PlaySound(isLast ? soundDead : soundHit);
    if (isLast)
        BeBeaten();
    return isLast;
}

bool Creature::IsBlock(const Object* instigator)
{
    const IBox* box = instigator ? instigator->Get<IBox>() : nullptr;
    return box && box->IsBlock();
}

void Creature::BeBeaten()
{
    isDead = true;
    ShowIfThere(_dizzy, true);
    for (Collider* collider : Owner().GetAllBelow<Collider>())
        collider->SwitchOn(false);
}

void Creature::Leave(DIEBEHAVIOR how, float delay)
{
    const auto vanish = [this] {
        Spawn(_destroyEffect, PlaceOf(*this) + Point{0, 0.4f});
        Destroy();
    };
    if (how == DIEBEHAVIOR::BLOWUP)
        return vanish();
    if (how == DIEBEHAVIOR::FALLOUT)
        DropOut({0, 8});
    After(delay, vanish);
}

void Creature::DropOut(Point leap, float pull)
{
    velocity = leap;
    if (IsShown())
        Start(Tumble(pull));
}

Routine Creature::Tumble(float pull)
{
    for (Point speed = velocity;; co_await NextFrame()) {
        speed._y -= pull * Time::Frame();
        MoveBy(*this, speed * Time::Frame());
    }
}

}
