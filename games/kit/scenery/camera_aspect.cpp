#include "engine/draw/camera.h"

/// Holds the main camera to the shape that a game was drawn for.
class CameraAspect final : public Component {
    void OnStart() override { Camera::Main()->_aspect = _aspect; }
    float _aspect = 1.5f;

    DESCRIBE(CameraAspect, Component, _aspect)
};

COMPONENT(CameraAspect);
