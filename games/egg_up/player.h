#pragma once
#include "engine/draw/material.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace Egg_up {

/// The egg. On its way up it passes through platforms. On its way down it bounces off them.
class Player final : public Component, public HearsTrigger {
    void OnFrame() override;
    void HearTriggerEnter(const Contact& contact) override;

    float jumpForce = 6, bouncePadJumpForce = 9; // units a second
    Needed<Object> mesh;
    float meshEffect = 0.03f, meshEffectSpeed = 3, meshEffectLimit = 0.15f;
    float eggHeight = 0.4f; // from its middle to its lower end
    Ref<Material> eggMat;

    DESCRIBE(Player, Component, jumpForce, bouncePadJumpForce, mesh, meshEffect, meshEffectSpeed, meshEffectLimit,
             eggHeight, eggMat)
};

/// The camera. It follows the egg upwards, but never down.
class CameraController final : public Component {
public:
    Routine Shake(float duration, float amount);

private:
    void OnFrame() override;

    Needed<Object> player, cameraTransform;
    float offset = 1, movespeed = 5;
    Point3 target;

    DESCRIBE(CameraController, Component, player, cameraTransform, offset, movespeed)
};

}
