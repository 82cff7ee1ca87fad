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
    float _colorChangeSpeed = 0; // how much of the way to the next colour this frame goes; grows by 1 a second
    Ref<Graphic> _image;

    DESCRIBE(LoadingSpinnerDistributor, Component, _rotateVal, _colors)
};
