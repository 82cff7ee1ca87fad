#pragma once
#include "engine/scene/object.h"

namespace frog_tap {

/// A component for the camera's object. Makes sure that the whole field is visible on every screen. The field is taller
/// than it is wide, so a wide screen also shows scenery beside it.
class CameraControl final : public Component {
public:
    Rectangle GetBounds() const;
    /// Returns a factor for the positions of the spikes at the top and the bottom of the field. On most screens, the
    /// factor is 1. On narrow screens, the field is taller, and the factor is larger.
    float Adjustment() const { return (_screenProportionality - 1) * 0.5f + 1; }

private:
    void OnCreate() override;

    float _defaultWidth = 720, _defaultHeight = 1280;
    float _screenProportionality = 1;

    DESCRIBE(CameraControl, Component, _defaultWidth, _defaultHeight)
};

class CameraShake final : public Component {
public:
    void Shake(float seconds);

private:
    Routine Tremble(float seconds);

    float _shakeAmount = 0.1f;
    float _cameraSpeed = 0.9f; // how fast the camera returns to its place after shaking, in units a second

    DESCRIBE(CameraShake, Component, _shakeAmount, _cameraSpeed)
};

/// A thing in the background. It drifts to the left, and then comes in again from the right. Small things are faster
/// than large ones.
class BackgroundElement final : public Component {
    void OnStart() override;
    void OnFrame() override;

    float _minY = -4, _maxY = 4;
    float _minSize = 0.5f, _maxSize = 1;
    float _maxSpeed = -0.5f;
    float _reach = 13; // at this distance from the middle, the thing is outside every screen
    float _speed = 0;

    DESCRIBE(BackgroundElement, Component, _minY, _maxY, _minSize, _maxSize, _maxSpeed, _reach)
};

}
