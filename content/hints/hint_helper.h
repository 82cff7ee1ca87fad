#pragma once
#include "engine/core.h"

/// Tells the HintManager about the HintProvider on the same object. The HintManager can play the provider's hints as
/// long as this object is shown.
class HintHelper final : public Component {
private:
    void OnEnable() override;
    void OnDisable() override;

    DESCRIBE(HintHelper, Component)
};
