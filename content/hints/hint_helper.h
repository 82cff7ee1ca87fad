#pragma once
#include "engine/core.h"

/// Registers the HintProvider beside it with the HintManager while their screen is shown.
class HintHelper final : public Component {
private:
    void OnEnable() override;
    void OnDisable() override;

    DESCRIBE(HintHelper, Component)
};
