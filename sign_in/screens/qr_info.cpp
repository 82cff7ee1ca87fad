#include "sign_in/screens/qr_info.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/servers.h"
#include "core/extensions/permissions_handler.h"
#include "engine/capture/device_camera.h"
#include "engine/device/device.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(QRInfo);

void QRInfo::OnCreate() { UIManager::DestroyUI<LoadingUI>(); }

// ---- the camera ----

void QRInfo::OnCameraButton()
{
    if (PermissionsHandler::IsCameraAccessPermitted())
        return OpenScanner();
    PermissionsHandler::GetCameraPermission(While(this, [this](PERMISSION_STATUS status) {
        if (status == PERMISSION_STATUS::GRANTED)
            OpenScanner();
        else if (status == PERMISSION_STATUS::DENIED_AND_DONT_ASK)
            QirelUtility::ShowPermissionDeniedPopup("KEY_GIVE_CAMERA_PERMISSION");
    }));
}

void QRInfo::OpenScanner()
{
    if (DeviceCamera::Devices().empty())
        return QirelUtility::ShowOneButtonPopup("KEY_NO_CAMERA_FOUND");
    SceneManager::_instance().PushScene(QRScene());
    UIManager::instance()->FadeEffect(_delayTime, nullptr); // behind it the camera gets ready
}

// ---- for grown-ups ----

void QRInfo::OpenTermsAndConditions()
{
    Device::OpenAddress(Servers::Address("terms"), [] { Statistics().ReportEventTermsAndConditionsClick(); });
}

void QRInfo::OpenPrivacyPolicy()
{
    Device::OpenAddress(Servers::Address("privacy policy"), [] { Statistics().ReportPrivacyPolicyClick(); });
}
