#pragma once
#include "engine/core.h"

/// While its object is shown, the HintManager can play the hints of the HintProvider on the same object.
class HintHelper final : public Component {
private:
    void OnEnable() override;
    void OnDisable() override;

    DESCRIBE(HintHelper, Component)
};
