#pragma once
#include "games/host/store/game_constants.h"

namespace airplane_side_scroller {

/// The camera. It follows the plane or a ghost, but only to the left and right.
class SideFlightCamera final : public Singleton<SideFlightCamera> {
public:
    void Follow(Object& followed) { _follow = &followed; }
    void StartPosition(float x); // moves the camera there at once
    float Lag() const;           // how far the camera is behind the object that it follows

private:
    void OnFrame() override;
    void SetX(float x);
    Ref<Object> _follow;
    Point _cameraOffset;
    float _cameraSpeed = 5;
    float _cameraSmooth = 0.1f;
    float _currentVel = 0;

    DESCRIBE(SideFlightCamera, Singleton<SideFlightCamera>, _follow, _cameraOffset, _cameraSpeed, _cameraSmooth)
};

/// A background layer. The further away it is, the more it moves along with the camera.
class SideFlightBackground final : public Component {
    void OnLateFrame() override;
    float _cameraPosMultiplier = 0.7f;

    DESCRIBE(SideFlightBackground, Component, _cameraPosMultiplier)
};

}
