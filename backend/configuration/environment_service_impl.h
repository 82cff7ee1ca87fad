#pragma once
#include "backend/services/environment_service.h"

/// Asks the remote configuration which school is meant and then makes the web API client. Without an answer in time it
/// is the school of last time, at first the real one.
class EnvironmentServiceImpl final : public IEnvironmentService {
public:
    void Initialize() override;

private:
    void RemoteConfigAvailability(int status);
    void InitializeQirelClient();
};
