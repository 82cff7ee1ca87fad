#include "device_camera.h"
#include "camera_source.h"
#include "engine/core.h"
#include "engine/scene/log.h"
#include <utility>

namespace engine {

COMPONENT(DeviceCamera);

DeviceCamera::DeviceCamera() = default;
DeviceCamera::~DeviceCamera() = default;

bool DeviceCamera::Begin(size_t device, int width, int height, int picturesPerSecond)
{
    End();
    const std::vector<CameraDevice> devices = Devices();
    if (device >= devices.size() || !IsOn() || !IsShown())
        return false;
    _device = devices[device];
    _source = CameraSource::Open(_device, width, height, picturesPerSecond);
    return true;
}

void DeviceCamera::End()
{
    SetTorch(false);
    _source = nullptr;
    _isNew = false;
}
void DeviceCamera::OnDisable() { End(); }

void DeviceCamera::OnFrame()
{
    PixelBox picture;
    _isNew = _source && _source->Take(picture);
    if (!_isNew)
        return;
    _pixels = std::move(picture._rgba);
    if (_picture && _picture.Width() == picture._width && _picture.Height() == picture._height)
        _picture.Change(0, 0, picture._width, picture._height, _pixels.data());
    else
        _picture = Texture::FromPixels(picture._width, picture._height, _pixels.data());
}

/// Desktop cameras have no torch.
void DeviceCamera::SetTorch(bool on)
{
    if (on != _torch)
        Log("the camera's torch is {}", on ? "on" : "off");
    _torch = on;
}

}
