#include "shell/remote/remote_config_handler.h"
#include "backend/configuration/config_fetch_service.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"

COMPONENT(RemoteConfigHandler);

void RemoteConfigHandler::OnStart()
{
    if (_ranAlready)
        return Destroy();
    if (const Ref<ConfigFetchService> values = ServiceFactory::instance().EnvironmentService()._configService) {
        values->Initialize();
        _ranAlready = true;
    }
}
