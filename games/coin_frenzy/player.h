#pragma once
#include "engine/motion/animator.h"
#include "games/coin_frenzy/field.h"

namespace CoinFrenzyGame {

/// The figure that the child steers.
class CFGPlayer final : public Component {
public:
    /// Sets where the figure goes. In Touch mode, the target is a place. In Joystick mode, it is a direction.
    void SetTargetPosition(const Limits& area, Point3 target, UserControlMode mode);
    void SetSpeedMultiplier(float multiplier);
    Routine Rescale(float target);
    void ToggleImmortal() { isImmortal = !isImmortal; }
    void ToggleKiller() { isKiller = !isKiller; }
    void Die();

    bool isImmortal = false, isKiller = false;

private:
    void OnFrame() override;

    Ref<Animator> animatorObject;
    float moveSpeed = 3, rotationSpeed = 200;
    Ref<Object> deathEffect;

    UserControlMode _userControlMode = UserControlMode::Touch;
    Limits gameAreaLimits;
    Point3 targetPosition;
    float speedMultiplier = 1;
    bool isDead = false;

    DESCRIBE(CFGPlayer, Component, animatorObject, moveSpeed, rotationSpeed, deathEffect, SetSpeedMultiplier, Rescale,
             ToggleImmortal, ToggleKiller, Die)
};

}
