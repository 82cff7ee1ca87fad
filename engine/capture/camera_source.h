#pragma once
#include "device_camera.h"
#include "engine/draw/pictures/picture_files.h"

namespace engine {

/// A running camera as the operating system or the browser provides it.
struct CameraSource {
    static std::unique_ptr<CameraSource> Open(const CameraDevice& device, int width, int height, int picturesPerSecond);
    virtual ~CameraSource() = default;
    virtual bool Take(PixelBox& picture) = 0; // false: there is no new picture
};

}
