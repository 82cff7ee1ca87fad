#pragma once
#include "backend/services/environment_service.h"

/// Asks the remote configuration which of the school's servers to use, then makes the client for it. If no answer comes
/// in time, it uses the server of the last run or, in the first run, BuildType::Production.
class EnvironmentServiceImpl final : public IEnvironmentService {
public:
    void Initialize() override;

private:
    void RemoteConfigAvailability(int status);
    void InitializeQirelClient();
};
