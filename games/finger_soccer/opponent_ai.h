#pragma once
#include "disc.h"
#include "engine/scene/needed.h"

namespace FingerSoccer {

/// Plays for the computer, with one shot in each turn. Put it on the object that has the computer's Team.
class OpponentAI final : public Component {
public:
    void TakeTurn();

private:
    Routine Shoot();
    Point Impulse(Point shooter, Point ball) const;

    Needed<Object> target, PlayerBasketCenter;
    float shootPower = 40;
    float discSize = 1; // the larger it is, the further from the ball's centre the computer aims
    Ref<Job> _shot;

    DESCRIBE(OpponentAI, Component, target, PlayerBasketCenter, shootPower, discSize)
};

}
