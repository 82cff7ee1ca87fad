#pragma once
#include "disc.h"
#include "engine/scene/needed.h"

namespace FingerSoccer {

/// Plays the Team of this object, with one shot in each turn.
class OpponentAI final : public Component {
public:
    void TakeTurn();

private:
    Routine Shoot();
    Point Impulse(Point shooter, Point ball) const;

    Needed<Object> target, PlayerBasketCenter;
    float shootPower = 40;
    float discSize = 1; // how far off the ball's centre it strikes
    Ref<Job> _shot;

    DESCRIBE(OpponentAI, Component, target, PlayerBasketCenter, shootPower, discSize)
};

}
