#pragma once
#include "engine/core.h"

namespace BilliardGolf {

/// Moves with its parent but doesn't turn with it, like the eyes of the rolling ball.
class FixedLocalObject final : public Component {
    void OnEnable() override;
    void OnLateFrame() override;
    Point3 position; // relative to the parent
    Turn rotation;
    DESCRIBE(FixedLocalObject, Component)
};

}
