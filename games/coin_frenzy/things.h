#pragma once
#include "engine/motion/animator.h"
#include "engine/physics/contact.h"
#include "engine/sound/clip.h"
#include "games/coin_frenzy/field.h"

namespace CoinFrenzyGame {

/// A coin or a power-up. `touchFunctions` says what happens when the player's figure touches the item: for example, the
/// score changes.
class CFGItem final : public Component, public HearsTrigger {
    void OnStart() override;
    void HearTriggerEnter(const Contact& contact) override;
    Routine Appear();

    Name touchTargetTag = "Player";
    std::vector<TouchFunction> touchFunctions;
    Ref<Object> pickupEffect;
    bool removeOnPickup = true;
    Name spawnAnimation, idleAnimation;
    Clip soundPickup;
    bool isPickedUp = false;

    DESCRIBE(CFGItem, Component, touchTargetTag, touchFunctions, pickupEffect, removeOnPickup, spawnAnimation,
             idleAnimation, soundPickup)
};

/// An enemy. It wanders about until it leaves the area, and then the controller creates another one. While its animator
/// is in the state "Spawn", it is harmless.
class CFGEnemy final : public Component, public HearsTrigger {
public:
    void SetGameAreaLimits(const Limits& area);

private:
    void OnFrame() override;
    void HearTriggerEnter(const Contact& contact) override;
    void Wander();
    bool IsSpawning() const { return animatorObject->State() == Name("Spawn"); }

    Ref<Animator> animatorObject;
    float changeTargetTime = 5;
    float moveSpeed = 1;
    Name touchTargetTag = "Player";
    std::vector<TouchFunction> touchFunctions;
    Clip soundHitTarget;

    Limits gameAreaLimits;
    Point3 targetPosition;
    float changeTargetTimeCount = 0;

    DESCRIBE(CFGEnemy, Component, animatorObject, changeTargetTime, moveSpeed, touchTargetTag, touchFunctions,
             soundHitTarget)
};

}
