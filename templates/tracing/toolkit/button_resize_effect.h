#pragma once
#include "engine/core.h"

/// Shrinks a pressed button for a moment.
class ButtonResizeEffect final : public Component {
public:
    void OnPressEffect();

private:
    float _percent = 90;
    bool _isShrunk = false;

    DESCRIBE(ButtonResizeEffect, Component, _percent, OnPressEffect)
};
