#pragma once
#include "engine/capture/device_camera.h"
#include "engine/core.h"
#include "engine/device/device.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/scene/needed.h"

namespace engine {
class LivePicture;
}

namespace recording {

struct Flips {
    bool _vertical = false, _horizontal = false; // both together turn the picture by 180 degrees
    bool operator==(const Flips&) const = default;
};
void Flip(PixelBox& picture, Flips flips);

// These two functions return how a picture from the camera must be flipped so that it is upright. `held` tells how the
// child holds the device. `isTurned` is true if the camera reports that its pictures are turned.
Flips FilmCorrection(bool isFront, bool isTurned, Orientation held);
Flips PhotoCorrection(Orientation held);

/// Shows what the device's camera sees. The front camera's picture is mirrored if _mirrorsFront is true.
class CameraPreview final : public Component {
public:
    DeviceCamera& Camera() const { return *_camera; }
    [[nodiscard]] bool Begin(size_t device, int width, int height); // returns false if there is no such camera
    bool HasPicture() const { return _hasPicture; } // true if the camera has sent a picture since Begin()
    PixelBox Take(Flips flips) const;

private:
    void OnLateFrame() override;

    Needed<DeviceCamera> _camera;
    Needed<LivePicture> _picture;
    bool _mirrorsFront = true;
    bool _hasPicture = false;

    DESCRIBE(CameraPreview, Component, _camera, _picture, _mirrorsFront)
};

}
