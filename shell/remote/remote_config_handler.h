#pragma once
#include "engine/core.h"

/// In a scene: asks for the remote configuration, once a run.
class RemoteConfigHandler final : public Component {
private:
    void OnStart() override;
    static inline bool _ranAlready = false;

    DESCRIBE(RemoteConfigHandler, Component)
};
