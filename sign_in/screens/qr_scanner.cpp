#include "sign_in/screens/qr_scanner.h"
#include "engine/capture/code_scanner.h"
#include "engine/capture/device_camera.h"
#include "engine/device/device.h"
#include "engine/ui/looks/live_picture.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(QRScanner);

void QRScanner::OnStart()
{
    UIManager::DestroyUI<LoadingUI>();
    Get<DeviceCamera>()->Begin(0);
    Get<CodeScanner>()->_found.Add(this, [this](std::string_view text) { Tell(text); });
    Get<CodeScanner>()->Begin();
}

void QRScanner::OnFrame()
{
    if (auto camera = Get<DeviceCamera>(); _cameraOutput && camera->IsNewPicture())
        _cameraOutput->SetTexture(camera->Picture());
}

void QRScanner::Tell(std::string_view text)
{
    Device::Vibrate(200);
    After(1, [this] { Get<CodeScanner>()->Begin(); });
    _textDetectEvent.Raise(text);
}

void QRScanner::OnBackButton() { SceneManager::_instance().PushScene(QRInfoScene()); }
