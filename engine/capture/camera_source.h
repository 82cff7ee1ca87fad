#pragma once
#include "device_camera.h"
#include "engine/draw/pictures/picture_files.h"

namespace engine {

/// The system's side of the DeviceCamera: one camera while it runs.
struct CameraSource {
    static std::unique_ptr<CameraSource> Open(const CameraDevice& device, int width, int height, int picturesPerSecond);
    virtual ~CameraSource() = default;
    virtual bool Take(PixelBox& picture) = 0; // a new one for now
};

}
