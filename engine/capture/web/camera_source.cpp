#include "engine/capture/camera_source.h"
#include "engine/scene/web/browser.h"

namespace engine {

namespace {
class BrowserCamera final : public CameraSource {
public:
    explicit BrowserCamera(Js camera) : _camera(std::move(camera)) {}
    ~BrowserCamera() override { _camera.call<void>("close"); }
    bool Take(PixelBox& picture) override
    {
        const Js pictures = _camera["pictures"];
        if (!pictures.call<bool>("hasNew", false))
            return false;
        picture = {pictures["width"].as<int>(), pictures["height"].as<int>(),
                   CopyOf<std::vector<uint8_t>>(pictures.call<Js>("read"))};
        return true;
    }

private:
    Js _camera;
};
}

/// Browsers don't tell the cameras' names before the user allows their use. But a page can ask for the front or the
/// back camera.
std::vector<CameraDevice> DeviceCamera::Devices()
{
    std::vector<CameraDevice> devices{{"Front", "user", true}, {"Back", "environment", false}};
    devices.resize(std::min(devices.size(), Script("mediaDevices")["cameras"].as<size_t>()));
    return devices;
}

std::unique_ptr<CameraSource> CameraSource::Open(const CameraDevice& device, int width, int height,
                                                 int picturesPerSecond)
{
    return std::make_unique<BrowserCamera>(Script("Camera").new_(device._path, width, height, picturesPerSecond));
}

}
