#include "backend/requests/dispatch.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"

QirelClient& Backend::Client() { return *ServiceFactory::instance().EnvironmentService()._client; }
