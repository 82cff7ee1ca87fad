#pragma once
#include "engine/physics/contact.h"

namespace BilliardGolf {

/// For pieces that do something special when they fall into the hole.
struct IHoleCollidable {
    virtual void HandleHoleCollision(Point3 point) = 0;
};
/// For pieces that do something special when the ball rolls into them.
struct IPlayerCollidable {
    virtual void CollideWithPlayer() = 0;
};

/// The hole. The name of its trigger must begin with "hole", so that the ball recognises it.
class Hole final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override;
    Point3 offset{0, 1, 0};
    DESCRIBE(Hole, Component, offset)
};

/// Put this on the ball. It tells a piece when the ball rolls into it.
class PlayerHealth final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override;
    DESCRIBE(PlayerHealth, Component)
};

}
