#pragma once
#include "engine/draw/camera.h"

namespace gallery {

/// Shows in its live picture what a camera of the scene sees.
class CameraView final : public Component {
private:
    void OnLateFrame() override;
    Ref<Camera> _camera;
    DESCRIBE(CameraView, Component, _camera)
};

}
