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

// What makes the camera's pixels stand upright. "Turned": the camera tells of an angle.
Flips FilmCorrection(bool isFront, bool isTurned, Orientation held);
Flips PhotoCorrection(Orientation held);

/// Shows what the camera beside it sees; the front camera as a mirror does.
class CameraPreview final : public Component {
public:
    DeviceCamera& Camera() const { return *_camera; }
    [[nodiscard]] bool Begin(size_t device, int width, int height); // no: there is no such camera
    bool HasPicture() const { return _hasPicture; }                 // since it began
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
