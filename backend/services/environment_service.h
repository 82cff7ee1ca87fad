#pragma once
#include "engine/core.h"

class QirelClient;
class ConfigFetchService;

/// Finds out which of the school's servers the app talks to.
class IEnvironmentService {
public:
    virtual ~IEnvironmentService() = default;
    Event<> _initializationFinish; // raised once _client is set
    int32_t _environmentIndex = 0; // a number from the web page that hosts the app (see web/README.md); not used
    Ref<QirelClient> _client;      // null before _initializationFinish
    Ref<ConfigFetchService> _configService;
    virtual void Initialize() = 0;
};
