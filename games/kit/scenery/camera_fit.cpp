#include "engine/draw/camera.h"

/// Put it beside a flat camera. The camera then shows at least this much of the world on every screen, and more on wide
/// or tall ones.
class CameraFit final : public Component {
    void OnFrame() override
    {
        Camera& camera = *Get<Camera>();
        camera._size = std::max(_least._y, _least._x / camera.Aspect()) / 2;
    }

    Point _least{16, 9};

    DESCRIBE(CameraFit, Component, _least)
};

COMPONENT(CameraFit);
