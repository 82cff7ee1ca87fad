#pragma once
#include "engine/core.h"

/// Registers the HintProvider on the same object with the HintManager while that object is shown.
class HintHelper final : public Component {
private:
    void OnEnable() override;
    void OnDisable() override;

    DESCRIBE(HintHelper, Component)
};
