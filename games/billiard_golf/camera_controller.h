#pragma once
#include "engine/core.h"

namespace BilliardGolf {

/// The camera. It glides from one course to the next, and shakes when the ball drops into the hole.
class CameraController final : public Component {
public:
    void SetOffset(Point3 offset, float distance = 1) { target = initialPos * distance + offset; }
    void ShakeCamera() { currentShakeDuration = shakeDuration; }

private:
    void OnCreate() override { _place = target = initialPos = Owner().Position(); }
    void OnFrame() override;

    float smoothTime = 0.1f;
    float shakeDuration = 0.1f, shakeAmount = 0.2f, decreaseFactor = 0.3f;
    Point3 initialPos, target, velocity;
    Point3 _place; // where the camera would be without the shaking
    float currentShakeDuration = 0;

    DESCRIBE(CameraController, Component, smoothTime, shakeDuration, shakeAmount, decreaseFactor, ShakeCamera)
};

}
