#pragma once
#include "backend/services/environment_service.h"

/// Looks up in the remote configuration which of the school's servers to use, then makes the QirelClient that talks to
/// this server. If the configuration can't be fetched in time, it uses the server of the last run or, in the first run,
/// BuildType::Production.
class EnvironmentServiceImpl final : public IEnvironmentService {
public:
    void Initialize() override;

private:
    void RemoteConfigAvailability(int status);
    void InitializeQirelClient();
};
