#pragma once
#include "engine/core.h"
#include "engine/draw/effects/trail.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace FingerSoccer {

/// The ball. It slows down, comes away from the borders by itself, and tells the match of goals and of shots towards a
/// goal.
class BallManager final : public Component, public HearsCollision, public HearsTrigger {
public:
    void PutAt(Point place); // at rest; its trail comes back after a second

    void HearCollision(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override;

private:
    void OnPhysicsStep() override;
    void OnStart() override { Start(CountShotsToGate()); }
    Routine CountShotsToGate();
    Routine Spin();

    Needed<Object> playerGate, opponentGate, picture;
    Ref<Trail> trail;
    float threshold = 8;      // a shot this near to a goal counts as one towards it
    float rotationSpeed = 15; // degrees per 1/60 s
    bool _isSpinning = false;

    DESCRIBE(BallManager, Component, playerGate, opponentGate, picture, trail, threshold, rotationSpeed)
};

}
