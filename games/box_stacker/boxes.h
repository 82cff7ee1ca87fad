#pragma once
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "games/box_stacker/game_controller.h"

namespace BoxStacker {

/// What a pile stands on.
class Platform final : public Component {
public:
    int getIndex() const { return platformIndex; }

private:
    int platformIndex = 0;

    DESCRIBE(Platform, Component, platformIndex)
};

/// A box. It counts for the pile on which it first lands, unless it is the lowest box of that pile.
class Box final : public Component, public HearsCollision, public HearsTrigger {
    void OnEnable() override;
    void HearCollision(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override;
    GameController& Game() const { return *Owner().GetAbove<GameController>(); }

    Ref<Platform> platform;
    bool collidedState = false;

    DESCRIBE(Box, Component)
};

/// Slides from edge to edge, and drops a box at each press.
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
    Ref<Sprite> box; // the one that hangs on the hook
    Needed<GameController> gameController;
    bool movingRight = true, waiting = false;

    DESCRIBE(BoxSpawner, Component, cam, box, gameController)
};

}
