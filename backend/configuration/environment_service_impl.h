#pragma once
#include "backend/services/environment_service.h"

/// Asks the remote configuration which school to use, then makes the client for its web API. If no answer comes in
/// time, it takes the school of the last run, and in the first run the real one.
class EnvironmentServiceImpl final : public IEnvironmentService {
public:
    void Initialize() override;

private:
    void RemoteConfigAvailability(int status);
    void InitializeQirelClient();
};
