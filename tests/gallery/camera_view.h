#pragma once
#include "engine/draw/camera.h"

namespace gallery {

/// Shows what a camera of the scene sees, in the LivePicture of the same object.
class CameraView final : public Component {
private:
    void OnLateFrame() override;
    Ref<Camera> _camera;
    DESCRIBE(CameraView, Component, _camera)
};

}
