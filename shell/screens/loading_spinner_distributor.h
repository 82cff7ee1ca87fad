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
    /// How far the colour moves towards `_targetColor` in each frame: from 0, not at all, to 1, all the way. It grows
    /// by 1 a second, so the colour changes faster and faster.
    float _colorChangeSpeed = 0;
    Ref<Graphic> _image;

    DESCRIBE(LoadingSpinnerDistributor, Component, _rotateVal, _colors)
};
