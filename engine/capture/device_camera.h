#pragma once
#include "engine/draw/texture.h"
#include "engine/scene/object.h"
#include <memory>

namespace engine {

struct CameraSource;

struct CameraDevice {
    std::string _name;
    std::string _path;
    bool _isFront = false;
};

/// The device's camera. It stops when its object is hidden. In the first seconds, its pictures may be black or missing.
///
/// On a desktop, you can use pictures or films in place of cameras. Put their paths into the environment variable
/// CAMERA, separated by ":". The first file stands for the front camera.
class DeviceCamera final : public Component {
public:
    DeviceCamera();
    ~DeviceCamera() override;

    static std::vector<CameraDevice> Devices();
    static void UseFiles(std::vector<std::string> picturesOrFilms); // an empty list: the device's own cameras again

    bool Begin(size_t device = 0, int width = 640, int height = 480, int picturesPerSecond = 24); // false: no camera
    void End();
    bool IsRunning() const { return _source != nullptr; }

    bool IsNewPicture() const { return _isNew; }                   // a new picture came in this frame
    const Texture& Picture() const { return _picture; }            // empty at first, then always the newest picture
    const std::vector<uint8_t>& Pixels() const { return _pixels; } // the lowest row first
    int Width() const { return _picture.Width(); }
    int Height() const { return _picture.Height(); }

    bool IsFront() const { return _device._isFront; }
    float Angle() const { return 0; } // degrees; always 0, as desktops and browsers give upright pictures
    bool IsMirroredUpDown() const { return false; }

    void SetTorch(bool on);
    bool IsTorchOn() const { return _torch; }

private:
    void OnFrame() override;
    void OnDisable() override;

    std::unique_ptr<CameraSource> _source;
    CameraDevice _device;
    Texture _picture;
    std::vector<uint8_t> _pixels;
    bool _isNew = false;
    bool _torch = false;

    DESCRIBE(DeviceCamera, Component, End, SetTorch)
};

}
