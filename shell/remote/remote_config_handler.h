#pragma once
#include "engine/core.h"

/// Fetches the remote configuration when its scene starts, but only once while the app runs.
class RemoteConfigHandler final : public Component {
private:
    void OnStart() override;
    static inline bool _ranAlready = false;

    DESCRIBE(RemoteConfigHandler, Component)
};
