#pragma once
#include "engine/physics/contact.h"

namespace BilliardGolf {

/// For objects, other than the ball, that do something special when they touch the hole. The game has none yet.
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

/// Put this component on the ball. When the ball rolls into a piece, the component calls the piece's
/// CollideWithPlayer(). The name is misleading: the ball has no health.
class PlayerHealth final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override;
    DESCRIBE(PlayerHealth, Component)
};

}
