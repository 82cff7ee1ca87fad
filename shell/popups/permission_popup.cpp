#include "shell/popups/permission_popup.h"
#include "engine/text/text.h"
#include "shell/screens/ui_manager.h"

COMPONENT(PermissionPopup);

void PermissionPopup::Show(Permission permission, Listener listener)
{
    const bool isCamera = permission == Permission::Camera;
    const std::string_view message = isCamera ? "KEY_MAY_USE_CAMERA" : "KEY_MAY_USE_MIC";
    _message->SetText(message);
    _microphone->SetShown(!isCamera);
    _camera->SetShown(isCamera);
    _listener = std::move(listener);
    Speak(message);
}

void PermissionPopup::Answer(PermissionAnswer answer)
{
    if (_isLeaving) // a second tap while it shrinks
        return;
    _answer = answer;
    DestroyGameObject();
}

void PermissionPopup::OnDestroy()
{
    if (_listener)
        _listener(_answer);
}

static const bool asks = [] {
    Permissions::ShowQuestion = [](Permission permission, PermissionPopup::Listener answer) {
        UIManager::LoadUI<PermissionPopup>(true).Show(permission, std::move(answer));
    };
    return true;
}();
