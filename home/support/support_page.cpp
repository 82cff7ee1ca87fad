#include "home/support/support_page.h"
#include "backend/client/qirel_client.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "engine/device/device.h"
#include "engine/storage/digests.h"
#include <fmt/format.h>

static std::string AddressOf(std::string_view path)
{
    const auto& student = School()._currentStudent;
    const Ref<QirelClient> client = ServiceFactory::instance().EnvironmentService()._client;
    const std::string site = client ? client->GetBaseUrlForSupportChannel() : "";
    if (site.empty() || !student)
        return "";
    const std::string ids = fmt::format("studentId={}&schooolId={}", student->_studentId, student->_schoolId);
    return site + std::string(path) + ToBase64(ids);
}

void OpenSupportPage(std::string_view path) { Device::OpenAddress(AddressOf(path)); }
