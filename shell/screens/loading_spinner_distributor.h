#pragma once
#include "engine/core.h"

namespace engine {
class Graphic;
}

/// A wheel that turns and changes its colour while the child waits for something.
class LoadingSpinnerDistributor final : public Component {
private:
    void OnStart() override;
    void OnFrame() override;

    float _rotateVal = 180; // degrees a second
    std::vector<Colour> _colors;
    Colour _targetColor;
    /// While the wheel's colour changes to `_targetColor`, this speed grows from 0 to 1 within a second. Then the wheel
    /// gets a new target colour, and the speed starts at 0 again.
    float _colorChangeSpeed = 0;
    Ref<Graphic> _image;

    DESCRIBE(LoadingSpinnerDistributor, Component, _rotateVal, _colors)
};
