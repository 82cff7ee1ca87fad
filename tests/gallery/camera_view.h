#pragma once
#include "engine/draw/camera.h"

namespace gallery {

/// Shows what a camera in the scene sees. An object with this component also needs a LivePicture component, which draws
/// the camera's picture.
class CameraView final : public Component {
private:
    void OnLateFrame() override;
    Ref<Camera> _camera;
    DESCRIBE(CameraView, Component, _camera)
};

}
