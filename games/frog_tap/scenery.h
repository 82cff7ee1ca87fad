#pragma once
#include "engine/scene/object.h"

namespace frog_tap {

/// Part of the camera. Shows the whole field on every screen. The field is taller than it is wide, so a wide screen
/// also shows scenery beside it.
class CameraControl final : public Component {
public:
    Rectangle GetBounds() const;
    /// On a narrow screen, the spikes at the top and bottom are this many times further from the middle.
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
    float _cameraSpeed = 0.9f; // of its way back after the shaking, in units a second

    DESCRIBE(CameraShake, Component, _shakeAmount, _cameraSpeed)
};

/// Drifts to the left and comes back in from the right. Small elements are faster than large ones.
class BackgroundElement final : public Component {
    void OnStart() override;
    void OnFrame() override;

    float _minY = -4, _maxY = 4;
    float _minSize = 0.5f, _maxSize = 1;
    float _maxSpeed = -0.5f;
    float _reach = 13; // distance from the middle at which no screen shows it
    float _speed = 0;

    DESCRIBE(BackgroundElement, Component, _minY, _maxY, _minSize, _maxSize, _maxSpeed, _reach)
};

}
