#include "sign_in/screens/qr_scan.h"
#include "backend/analytics/analytic_param.h"
#include "backend/client/servers.h"
#include "engine/capture/code_scanner.h"
#include "engine/capture/device_camera.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"
#include "engine/ui/looks/live_picture.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "sign_in/flow/login_resolver.h"
#include "sign_in/flow/url_dictionary_utils.h"

COMPONENT(QRDecodeTest);

void QRDecodeTest::OnStart()
{
    After(1, "UnloadLoadingUI"); // the camera needs a moment
    _scanner->_found.Add(this, [this](std::string_view text) { qrScanFinished(std::string(text)); });
    Play();
}

void QRDecodeTest::UnloadLoadingUI() { UIManager::DestroyUI<LoadingUI>(); }

// ---- the camera ----

/// The camera that looks away from the child, if there is one.
static size_t BestCamera()
{
    const auto devices = DeviceCamera::Devices();
    const auto back = std::ranges::find(devices, false, &CameraDevice::_isFront);
    return back == devices.end() ? 0 : back - devices.begin();
}

void QRDecodeTest::Play()
{
    constexpr float Patience = 8;
    Component::Stop("GiveUp");
    After(Patience, "GiveUp");
    _camera->Begin(BestCamera());
    _scanner->Begin();
    _scanLineObj->Show();
}

void QRDecodeTest::Stop()
{
    Component::Stop("GiveUp");
    _scanner->End();
    _camera->End();
    _scanLineObj->Hide();
}

void QRDecodeTest::OnFrame()
{
    if (!_camera->IsNewPicture())
        return;
    Component::Stop("GiveUp");
    _picture->SetTexture(_camera->Picture());
}

/// Tells the child that there is no picture. Another program may be using the camera.
void QRDecodeTest::GiveUp()
{
    Stop();
    QirelUtility::ShowOneButtonPopup("KEY_NO_CAMERA_FOUND", "KEY_OK", While(this, [this] { OnBackButton(); }));
}

void QRDecodeTest::toggleTorch()
{
    if (!_camera->IsRunning())
        return;
    _camera->SetTorch(!_camera->IsTorchOn());
    _torchImage->SetTint(_camera->IsTorchOn() ? _torchOnTint : _torchOffTint);
}

void QRDecodeTest::OnBackButton()
{
    UIManager::LoadUI<LoadingUI>();
    Stop();
    UIManager::instance()->FadeEffect(2, [] { SceneManager::_instance().PushScene(QRInfoScene()); });
}

void QRDecodeTest::GotoNextScene(std::string_view scene)
{
    Stop();
    Scenes::Load(scene);
}

// ---- a code ----

void QRDecodeTest::qrScanFinished(const std::string& text)
{
    _scanLineObj->Hide();
    QirelUtility::CheckInternetConnection(While(this, [this, text](bool isConnected) {
        if (isConnected)
            UseCode(text);
        else
            QirelUtility::ShowNoWifiPopup(While(this, [this] { Play(); }), While(this, [this] { Play(); }));
    }));
}

void QRDecodeTest::UseCode(const std::string& text)
{
    if (text.find(Servers::Current()._linkDomain) == text.npos)
        return QirelUtility::ShowOneButtonPopup("KEY_NON_QIRELORA_QR", "KEY_OK", While(this, [this] { Play(); }));
    Component::Stop("UnloadLoadingUI"); // or it would remove the loading picture that shows next
    UIManager::LoadUI<LoadingUI>();
    const auto signIn = [](const std::optional<LoginParameters>& login) {
        LoginResolver::Login(login, AnalyticParam::VAL_SOURCE_QRCODE);
    };
    URLDictionaryUtils::ProcessData(text, signIn, While(this, [this] { Play(); }));
}
