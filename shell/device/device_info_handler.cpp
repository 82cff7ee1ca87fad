#include "shell/device/device_info_handler.h"
#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/services/localization_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "core/settings/app_version.h"
#include "engine/device/device.h"
#include "shell/remote/firebase_push_service.h"

DeviceInfoHandler& DeviceInfoHandler::_instance()
{
    static DeviceInfoHandler handler;
    return handler;
}

DeviceInfo DeviceInfoHandler::GetDeviceInfo() const
{
    ServiceFactory& services = ServiceFactory::instance();
    DeviceInfo info;
    if (const auto& student = services.StudentService()._currentStudent)
        info._studentId = student->_studentId;
    if (const auto push = FirebasePushService::instance(); push && !push->_tokenFromFirebase.empty())
        info._firebaseToken = push->_tokenFromFirebase;
    if (const auto app = AppVersion::instance())
        info._appVersion = info._engineVersion = app->_version; // the engine has no version of its own
    info._operatingSystem = "ANDROID";
    info._operatingSystemDetails = Device::System();
    info._graphicMemorySize = std::to_string(Device::GraphicsMemorySize());
    info._systemMemorySize = std::to_string(Device::MemorySize());
    info._type = Device::IsHandheld ? "Handheld" : "Desktop";
    info._name = Device::Name();
    info._model = Device::Model();
    info._appLanguage = services.LocalizationService()._language == Language::English ? "EN" : "AR";
    return info;
}

void DeviceInfoHandler::SendDeviceInfo() const
{
    Backend::Dispatch(Requests::UserDeviceInfo::SendDeviceInfo(GetDeviceInfo()), [](const auto&) {});
}
