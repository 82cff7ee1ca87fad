#include "backend/services/service_factory.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include <stdexcept>
#include <string>

static std::unique_ptr<ServiceFactory> factory;

ServiceFactory& ServiceFactory::instance()
{
    if (!factory)
        factory = std::make_unique<ServiceFactory>();
    return *factory;
}

void ServiceFactory::Reset() { factory.reset(); }

template <class S>
static S& Kept(std::shared_ptr<S>& service, const char* name)
{
    if (!service) {
        if (!ServiceMaker<S>::_make)
            throw std::logic_error(std::string("No class offers the service ") + name);
        service = ServiceMaker<S>::_make();
    }
    return *service;
}

IEnvironmentService& ServiceFactory::EnvironmentService() { return Kept(_environmentService, "IEnvironmentService"); }

ILoginService& ServiceFactory::LoginService() { return Kept(_loginService, "ILoginService"); }

ILocalizationService& ServiceFactory::LocalizationService()
{
    return Kept(_localizationService, "ILocalizationService");
}

IMetadataService& ServiceFactory::MetadataService() { return Kept(_metadataService, "IMetadataService"); }

IStudentService& ServiceFactory::StudentService() { return Kept(_studentService, "IStudentService"); }

::AnalyticsService& ServiceFactory::AnalyticsService() { return Kept(_analyticsService, "AnalyticsService"); }

IStudentService& School() { return ServiceFactory::instance().StudentService(); }
IMetadataService& Metadata() { return ServiceFactory::instance().MetadataService(); }
