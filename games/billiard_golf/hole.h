#pragma once
#include "engine/physics/contact.h"

namespace BilliardGolf {

// For pieces that do something of their own when they reach the hole, or when the ball reaches them.
struct IHoleCollidable {
    virtual void HandleHoleCollision(Point3 point) = 0;
};
struct IPlayerCollidable {
    virtual void CollideWithPlayer() = 0;
};

/// The hole. The name of its trigger must begin with "hole", so that the ball recognises it.
class Hole final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override;
    Point3 offset{0, 1, 0};
    DESCRIBE(Hole, Component, offset)
};

/// Part of the ball. Tells a piece when the ball rolls into it.
class PlayerHealth final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override;
    DESCRIBE(PlayerHealth, Component)
};

}
