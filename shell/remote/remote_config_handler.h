#pragma once
#include "engine/core.h"

/// Asks for the remote configuration when its scene starts, once a run.
class RemoteConfigHandler final : public Component {
private:
    void OnStart() override;
    static inline bool _ranAlready = false;

    DESCRIBE(RemoteConfigHandler, Component)
};
