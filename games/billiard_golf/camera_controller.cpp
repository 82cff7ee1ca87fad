#include "camera_controller.h"
#include <cmath>

namespace BilliardGolf {

COMPONENT(CameraController);

void CameraController::OnFrame()
{
    // A critically damped spring: it reaches its target without swinging.
    const float seconds = Time::Frame(), pull = 2 / smoothTime, left = std::exp(-pull * seconds);
    const Point3 away = _place - target, drift = (velocity + away * pull) * seconds;
    velocity = (velocity - drift * pull) * left;
    _place = target + (away + drift) * left;

    const bool trembles = currentShakeDuration > 0 && seconds > 0;
    if (trembles)
        currentShakeDuration -= seconds * decreaseFactor;
    Owner().SetPosition(trembles ? _place + Random::InBall(shakeAmount) : _place);
}

}
