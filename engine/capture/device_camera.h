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

/// The device's camera. It stops when its object is hidden. At first it may be black, or give nothing, for some
/// seconds. On a desktop, pictures and films can stand in for cameras: the environment variable CAMERA names them, the
/// front one first, with ":" between.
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
    const Texture& Picture() const { return _picture; }            // empty at first; later its pixels change
    const std::vector<uint8_t>& Pixels() const { return _pixels; } // the lowest row first
    int Width() const { return _picture.Width(); }
    int Height() const { return _picture.Height(); }

    bool IsFront() const { return _device._isFront; }
    float Angle() const { return 0; } // degrees by which the picture must be turned to stand upright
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
