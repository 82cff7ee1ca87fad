#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// Makes the device's back key press the button on the same object. While the button can't be tapped, for example
/// because a popup covers it, this component ignores the back key.
class BackKey final : public Component, public HearsBack {
public:
    bool HearBack() override;

private:
    DESCRIBE(BackKey, Component)
};
