#pragma once
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "games/box_stacker/game_controller.h"

namespace BoxStacker {

/// The platform under a pile of boxes.
class Platform final : public Component {
public:
    int getIndex() const { return platformIndex; }

private:
    int platformIndex = 0;

    DESCRIBE(Platform, Component, platformIndex)
};

/// A box. If the first thing that it lands on is another box, the pile of that box gets a point. The lowest box of a
/// pile lands on the platform first, and gives no point.
class Box final : public Component, public HearsCollision, public HearsTrigger {
    void OnEnable() override;
    void HearCollision(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override;
    GameController& Game() const { return *Owner().GetAbove<GameController>(); }

    Ref<Platform> platform;
    bool collidedState = false;

    DESCRIBE(Box, Component)
};

/// The hook with the next box. It slides from one edge of the screen to the other, and drops the box when the child
/// presses.
class BoxSpawner final : public Component {
public:
    bool IsReady() const { return !waiting; }

private:
    void OnEnable() override { SetWaiting(false); }
    void OnFrame() override;
    void Slide();
    Routine Drop();
    void SetWaiting(bool isWaiting);

    Needed<Camera> cam;
    Ref<Sprite> box; // the picture of the box on the hook
    Needed<GameController> gameController;
    bool movingRight = true, waiting = false;

    DESCRIBE(BoxSpawner, Component, cam, box, gameController)
};

}
