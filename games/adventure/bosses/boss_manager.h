#pragma once
#include "engine/draw/material.h"
#include "engine/scene/needed_or_own.h"
#include "games/adventure/fighting/enemy_support.h"

namespace adventure {

/// What the three bosses share: health and its bar, the flash after a hit, and which way they look.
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
    bool CanBeHurt() const;      // not by a dart that arrives after the game is lost
    void LoseHealth(int damage); // with the last of it all that he was doing ends, and nothing touches him any more
    void Face(float side);       // 0: as before
    bool FlyTowards(Point goal, float speed); // for one frame. Yes: he is there
    virtual void DisableBoss() { Spawn(_deadFX, PlaceOf(*this)); }
    void DropAndGo();

    Clip _deadSound, _hurtSound;

private:
    Routine BlinkEffecrCo();
    void SetLooks(Material* material) const;

    NeededOrOwn<Object> _characterImage; // all that turns with him; drawn looking right
    Ref<Object> _healthbarObj, _deadFX;
    Ref<HealthBarEnemyNew> _healthBar;
    Point _healthBarOffset{0, 1.5f};
    Ref<Material> _whiteMaterial;
    float _blinking = 1.5f;

    DESCRIBE(BossManager, Component, health, _deadSound, _hurtSound, _characterImage, _healthbarObj, _deadFX,
             _healthBarOffset, _whiteMaterial, _blinking, Play)
};

/// Where the children of an object stand in the world.
std::vector<Point> PlacesIn(const Ref<Object>& group);

}
