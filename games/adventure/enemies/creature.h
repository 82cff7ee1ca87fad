#pragma once
#include "games/adventure/base/controller_2d.h"
#include "games/adventure/fighting/enemy_support.h"

namespace adventure {

enum class DIEBEHAVIOR { NORMAL, BLOWUP, FALLOUT };
DESCRIBE_ENUM(DIEBEHAVIOR, NORMAL, BLOWUP, FALLOUT)

/// Base of all enemies: facing, walking, hit points, and how they disappear when they are beaten. An enemy's position
/// is between its feet. Its picture looks left, and is mirrored when the enemy looks right.
class Creature : public Component, public ICanTakeDamage {
public:
    bool isFacingRight() const { return Owner().Scale()._x < 0; }
    float Facing() const { return isFacingRight() ? 1 : -1; }
    void Flip();
    void SetForce(float x, float y) { velocity = {x, y}; }

    Point velocity;
    int currentHealth = 0;
    bool isDead = false;

protected:
    void OnCreate() override;
    void FaceHero();
    bool IsAtWall() const;
    bool IsAtLedge() const;
    void Accelerate(float goalSpeed); // changes the walking speed smoothly to goalSpeed, and applies gravity
    void Move();
    void Fall(); // applies gravity, and moves without changing the sideways speed

    bool LoseHealth(int damage);                                           // returns true if no health is left
    bool TakeHit(int damage, const Clip& soundHit, const Clip& soundDead); // returns true if the enemy is beaten now
    static bool IsBlock(const Object* instigator);
    void BeBeaten(); // makes the enemy dizzy and harmless
    void Leave(DIEBEHAVIOR how, float delay = 1);
    void DropOut(Point leap, float pull = 35); // the enemy leaps up, and then falls through the ground

    int _health = 1;
    float _gravity = 35;
    DIEBEHAVIOR _dieBehavior{};
    Ref<Object> _destroyEffect;
    Ref<Controller2D> _controller;

private:
    Routine Tumble(float pull);

    Ref<Object> _healthbarObj, _dizzy;
    Point _healthBarOffset{0, 1.5f};
    Ref<HealthBarEnemyNew> _healthBar;
    float _velocityXSmoothing = 0;

    DESCRIBE(Creature, Component, _health, _gravity, _dieBehavior, _destroyEffect, _healthbarObj, _healthBarOffset,
             _dizzy)
};

}
