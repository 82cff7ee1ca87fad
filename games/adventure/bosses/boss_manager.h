#pragma once
#include "engine/draw/material.h"
#include "engine/scene/needed_or_own.h"
#include "games/adventure/fighting/enemy_support.h"

namespace adventure {

/// Base of the three bosses. It manages their health and the health bar, makes them flash after a hit, and turns them
/// left and right.
class BossManager : public Component, public ICanTakeDamage, public IObstacle {
public:
    virtual void Play() = 0; // begins the fight
    int Overcome() const final { return health - currentHealth; }
    bool isFacingRight() const { return _characterImage->Scale()._x > 0; }
    void Flip();
    void LookAtPlayer();

    int health = 500, currentHealth = 0;
    bool isDead = false;

protected:
    void OnCreate() override { currentHealth = health; }
    void MakeHealthBar();
    bool CanBeHurt() const;                   // false once the boss or the hero is dead
    void LoseHealth(int damage);              // when none is left, the boss stops, and nothing can touch it any more
    void Face(float side);                    // negative: left, positive: right, 0: no change
    bool FlyTowards(Point goal, float speed); // moves the boss for one frame; returns true once it has reached the goal
    virtual void DisableBoss() { Spawn(_deadFX, PlaceOf(*this)); }
    void DropAndGo();

    Clip _deadSound, _hurtSound;

private:
    Routine BlinkEffecrCo();
    void SetLooks(Material* material) const;

    NeededOrOwn<Object> _characterImage; // the boss's pictures, drawn looking right; mirrored when it looks left
    Ref<Object> _healthbarObj, _deadFX;
    Ref<HealthBarEnemyNew> _healthBar;
    Point _healthBarOffset{0, 1.5f};
    Ref<Material> _whiteMaterial;
    float _blinking = 1.5f;

    DESCRIBE(BossManager, Component, health, _deadSound, _hurtSound, _characterImage, _healthbarObj, _deadFX,
             _healthBarOffset, _whiteMaterial, _blinking, Play)
};

/// Returns the positions in the world of the group's child objects.
std::vector<Point> PlacesIn(const Ref<Object>& group);

}
