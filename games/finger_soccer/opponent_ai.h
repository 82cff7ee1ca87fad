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
    // To steer the ball, the computer often aims beside the ball's centre. The larger this value is, the further from
    // the centre the computer aims. In spite of its name, this value doesn't change the size of any disc.
    float discSize = 1;
    Ref<Job> _shot;

    DESCRIBE(OpponentAI, Component, target, PlayerBasketCenter, shootPower, discSize)
};

}
