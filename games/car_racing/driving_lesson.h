#pragma once
#include "games/car_racing/car_controller.h"
#include "games/kit/timed_hand.h"

namespace CarGame {

/// Hands on the controls for whoever is about to leave the road, or stuck beside it: what a good driver would press.
class DrivingLesson final : public Component {
    void OnPhysicsStep() override;
    bool IsStuck();
    float DegreesAside() const;
    void Turn(float degrees);

    Needed<Object> _gas, _brake;
    std::vector<Ref<TimedHand>> _left, _right; // on the arrow, and on the stick

    float _pushedInVain = 0; // seconds
    Point _stuckAt;
    double _nextTurn = 0;

    DESCRIBE(DrivingLesson, Component, _gas, _brake, _left, _right)
};

}
