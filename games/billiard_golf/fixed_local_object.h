#pragma once
#include "engine/core.h"

namespace BilliardGolf {

/// Goes where its parent goes, but doesn't turn with it: the eyes of the rolling ball.
class FixedLocalObject final : public Component {
    void OnEnable() override;
    void OnLateFrame() override;
    Point3 position; // from the parent
    Turn rotation;
    DESCRIBE(FixedLocalObject, Component)
};

}
