#pragma once
#include "engine/core.h"

namespace hill_driving {

/// A component for the camera: moves it so that the car is always at the same place on the screen.
class SmoothFollow2D final : public Component {
private:
    void OnStart() override { Start(FindTarget()); }
    void OnLateFrame() override;
    Routine FindTarget();

    Ref<Object> target;
    Name targetTag = "Player";
    Point position{0.3f, 0.5f}; // where the car is in the view, from 0 (left, bottom) to 1 (right, top)

    DESCRIBE(SmoothFollow2D, Component, target, targetTag, position)
};

}
