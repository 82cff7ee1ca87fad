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
    bool _vertical = false, _horizontal = false; // both: a turn by 180 degrees
    bool operator==(const Flips&) const = default;
};
void Flip(PixelBox& picture, Flips flips);

// The flips that set the camera's pixels upright. `isTurned`: the camera reports an angle.
Flips FilmCorrection(bool isFront, bool isTurned, Orientation held);
Flips PhotoCorrection(Orientation held);

/// Shows the picture of the DeviceCamera on the same object. The front camera's picture is mirrored.
class CameraPreview final : public Component {
public:
    DeviceCamera& Camera() const { return *_camera; }
    [[nodiscard]] bool Begin(size_t device, int width, int height); // returns false if there is no such camera
    bool HasPicture() const { return _hasPicture; }                 // true once a picture has come since Begin()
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
