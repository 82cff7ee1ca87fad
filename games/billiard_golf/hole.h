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

/// Its trigger's name begins with "hole": by that the ball knows it.
class Hole final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override;
    Point3 offset{0, 1, 0};
    DESCRIBE(Hole, Component, offset)
};

/// On the ball: tells the pieces that it rolls into.
class PlayerHealth final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override;
    DESCRIBE(PlayerHealth, Component)
};

}
