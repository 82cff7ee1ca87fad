#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// Lets the device's back key press the button on the same object, but only when a finger could press it, too.
class BackKey final : public Component, public HearsBack {
public:
    bool HearBack() override;

private:
    DESCRIBE(BackKey, Component)
};
