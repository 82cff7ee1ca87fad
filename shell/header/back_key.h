#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// Makes the device's back key press the button on the same object. This only works while a finger could press the
/// button, too.
class BackKey final : public Component, public HearsBack {
public:
    bool HearBack() override;

private:
    DESCRIBE(BackKey, Component)
};
