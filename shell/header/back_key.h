#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// The device's back key presses this button, whenever a finger could.
class BackKey final : public Component, public HearsBack {
public:
    bool HearBack() override;

private:
    DESCRIBE(BackKey, Component)
};
