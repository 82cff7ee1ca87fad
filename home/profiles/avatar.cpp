#include "home/profiles/avatar.h"
#include "backend/services/student_service.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"
#include "shell/popups/qirel_utility.h"

COMPONENT(Avatar);

static std::string OwnAddress()
{
    const auto& student = School()._currentStudent;
    return student ? student->AvatarUrl() : "";
}

void Avatar::OnStart()
{
    IStudentService& service = School();
    service._avatarUpdateEvent.Add(this, [this](bool success) { OnAvatarUpdate(success); });
    if (service._currentStudent && _studentName)
        _studentName->SetText(service._currentStudent->_name);
}

/// Tries again if the picture isn't loaded yet. A newly opened screen can cancel downloads that are still waiting, and
/// this picture's download may be among them.
void Avatar::OnEnable()
{
    if (_imageCache && !_imageCache->_loadedTexture)
        LoadPicture();
}

void Avatar::LoadPicture()
{
    const std::string address = OwnAddress();
    if (_imageCache && !address.empty())
        _imageCache->LoadImage(address, true);
}

void Avatar::OnAvatarUpdate(bool success)
{
    if (success && !OwnAddress().empty())
        return LoadPicture();
    QirelUtility::CheckInternetConnection([](bool isConnected) {
        if (isConnected)
            QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG", "KEY_OK", nullptr, "");
        else
            QirelUtility::ShowNoWifiPopup();
    });
}
