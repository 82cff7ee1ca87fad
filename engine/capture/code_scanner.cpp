#include "code_scanner.h"
#include "device_camera.h"
#include "engine/scene/workers/workers.h"
#include "qr_code.h"

namespace engine {

COMPONENT(CodeScanner);

void CodeScanner::Begin()
{
    ++_beginning;
    _scanning = true;
}
void CodeScanner::End() { _scanning = false; }
void CodeScanner::OnDisable() { End(); }

void CodeScanner::OnLateFrame()
{
    const auto camera = Get<DeviceCamera>();
    if (!_scanning || _isReading || !camera || !camera->IsNewPicture())
        return;
    _isReading = true;
    const auto read = [pixels = camera->Pixels(), width = camera->Width(), height = camera->Height()] {
        return ReadQrCode(pixels.data(), width, height);
    };
    Workers::Run(read, this, [this, beginning = _beginning](const std::string& text) {
        _isReading = false;
        if (text.empty() || !_scanning || beginning != _beginning)
            return;
        _scanning = false;
        _found.Raise(text);
    });
}

}
