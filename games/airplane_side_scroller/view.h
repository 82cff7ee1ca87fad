#pragma once
#include "games/host/store/game_constants.h"

namespace airplane_side_scroller {

/// Trails the plane or a ghost, from left to right only.
class SideFlightCamera final : public Singleton<SideFlightCamera> {
public:
    void Follow(Object& followed) { _follow = &followed; }
    void StartPosition(float x); // jumps to what stands there
    float Lag() const;           // how far it still has to go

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

/// A layer that goes with the camera, the more so the further away it is.
class SideFlightBackground final : public Component {
    void OnLateFrame() override;
    float _cameraPosMultiplier = 0.7f;

    DESCRIBE(SideFlightBackground, Component, _cameraPosMultiplier)
};

}
