#pragma once
#include "engine/core.h"

class QirelClient;
class ConfigFetchService;

/// Which school the app talks to.
class IEnvironmentService {
public:
    virtual ~IEnvironmentService() = default;
    Event<> _initializationFinish; // raised once _client is set
    int32_t _environmentIndex = 0; // given by the page that hosts the app
    Ref<QirelClient> _client;      // null before _initializationFinish
    Ref<ConfigFetchService> _configService;
    virtual void Initialize() = 0;
};
