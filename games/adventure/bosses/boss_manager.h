#pragma once
#include "engine/draw/material.h"
#include "engine/scene/needed_or_own.h"
#include "games/adventure/fighting/enemy_support.h"

namespace adventure {

/// Base of the three bosses: health and its bar, the flash after a hit, and which way they look.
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
    bool CanBeHurt() const;      // false once the boss or the hero is dead; a dart may still arrive then
    void LoseHealth(int damage); // when none is left, all its actions end and nothing can touch it any more
    void Face(float side);       // negative: left, positive: right, 0: no change
    bool FlyTowards(Point goal, float speed); // moves for one frame; true once the boss is there
    virtual void DisableBoss() { Spawn(_deadFX, PlaceOf(*this)); }
    void DropAndGo();

    Clip _deadSound, _hurtSound;

private:
    Routine BlinkEffecrCo();
    void SetLooks(Material* material) const;

    NeededOrOwn<Object> _characterImage; // everything that turns with the boss; drawn looking right
    Ref<Object> _healthbarObj, _deadFX;
    Ref<HealthBarEnemyNew> _healthBar;
    Point _healthBarOffset{0, 1.5f};
    Ref<Material> _whiteMaterial;
    float _blinking = 1.5f;

    DESCRIBE(BossManager, Component, health, _deadSound, _hurtSound, _characterImage, _healthbarObj, _deadFX,
             _healthBarOffset, _whiteMaterial, _blinking, Play)
};

/// Where the child objects of an object are in the world.
std::vector<Point> PlacesIn(const Ref<Object>& group);

}
