#pragma once
#include "engine/motion/animation.h"
#include "engine/sound/clip.h"
#include "games/wave_shooter/area.h"

namespace wave_shooter {

/// Base class of the ship and its enemies. A craft has health, a shield that protects it, and bars that show both.
class Craft : public Component {
public:
    Routine ChangeHealth(float changeValue); // adds this to the health; a value below 0 is damage
    // Takes the damage from the shield, or from the health if the shield was already used up. A single hit never
    // damages both, however strong it is.
    void DamageShield(float damageValue);
    void ShieldHitEffect(Ref<Object> hitEffect, Point at, float degrees); // does nothing if the shield is used up
    void HitEffect(Ref<Object> hitEffect, Point at, float degrees);       // does nothing while there is a shield

    float _health = 100;
    float _shield = 100;
    float _speed = 3;
    bool _isDead = false;
    Name _targetTag; // the tag of the objects that it fights

protected:
    void OnStart() override; // if a derived class overrides this, it must call Craft::OnStart
    virtual void OnHurt() {}
    virtual void OnDeath() {}
    virtual void OnRemoved() {}
    virtual Object* HolderOfHits() const = 0; // returns the parent object for hit effects
    void DrawShieldBar() const;
    void Strike(Object& foe, Object* holderOfFlash) const;

    float _healthMax = 0, _shieldMax = 0;
    float _removeDeadTime = 0;
    float _meleeDamage = 1;

private:
    // Each bar has an animation from full to empty. The animation isn't played: it stands still at the moment that fits
    // the present health or shield.
    Ref<Animation> _healthBar, _shieldBar;
    Ref<Object> _lowHealthEffect, _deathEffect, _shieldEffect, _meleeEffect;
    Name _defaultAnimation, _hitAnimation, _barAnimation;
    std::vector<Clip> _audioMelee;

    DESCRIBE(Craft, Component, _health, _shield, _speed, _targetTag, _removeDeadTime, _meleeDamage, _healthBar,
             _shieldBar, _lowHealthEffect, _deathEffect, _shieldEffect, _meleeEffect, _defaultAnimation, _hitAnimation,
             _barAnimation, _audioMelee, ChangeHealth, DamageShield)
};

}
