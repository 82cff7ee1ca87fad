#pragma once
#include "games/car_racing/car_controller.h"
#include "games/kit/timed_hand.h"

namespace CarGame {

/// Helps a child whose car is about to leave the road, or is stuck beside it: pictures of hands press the controls that
/// a good driver would press.
class DrivingLesson final : public Component {
    void OnPhysicsStep() override;
    bool IsStuck();
    float DegreesAside() const;
    void Turn(float degrees);

    Needed<Object> _gas, _brake;
    /// Hands that show how to steer to the left, and to the right. Each list has a hand on the arrow button, and
    /// another on the joystick.
    std::vector<Ref<TimedHand>> _left, _right;

    float _pushedInVain = 0; // seconds in which the car was driven but didn't move
    Point _stuckAt;
    double _nextTurn = 0;

    DESCRIBE(DrivingLesson, Component, _gas, _brake, _left, _right)
};

}
