#pragma once
#include "engine/core.h"

/// Beside a HintProvider: tells the manager of it while the screen is shown.
class HintHelper final : public Component {
private:
    void OnEnable() override;
    void OnDisable() override;

    DESCRIBE(HintHelper, Component)
};
