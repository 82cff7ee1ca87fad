#pragma once
#include "engine/core.h"

namespace hill_driving {

/// Keeps the car at one place of the camera's view.
class SmoothFollow2D final : public Component {
private:
    void OnStart() override { Start(FindTarget()); }
    void OnLateFrame() override;
    Routine FindTarget();

    Ref<Object> target;
    Name targetTag = "Player";
    Point position{0.3f, 0.5f}; // as parts of the view's width and height

    DESCRIBE(SmoothFollow2D, Component, target, targetTag, position)
};

}
