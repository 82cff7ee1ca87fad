#pragma once
#include "engine/core.h"
#include "engine/draw/effects/trail.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace FingerSoccer {

/// The ball. It slows down by itself, and is pushed away from the borders of the field. It reports goals, and shots
/// towards a goal.
class BallManager final : public Component, public HearsCollision, public HearsTrigger {
public:
    void PutAt(Point place); // also stops the ball, and hides its trail for a second

    void HearCollision(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override;

private:
    void OnPhysicsStep() override;
    void OnStart() override { Start(CountShotsToGate()); }
    Routine CountShotsToGate();
    Routine Spin();

    Needed<Object> playerGate, opponentGate, picture;
    Ref<Trail> trail;
    float threshold = 8;      // a shot that comes this near to a goal counts as a shot towards the goal
    float rotationSpeed = 15; // degrees per 1/60 s
    bool _isSpinning = false;

    DESCRIBE(BallManager, Component, playerGate, opponentGate, picture, trail, threshold, rotationSpeed)
};

}
