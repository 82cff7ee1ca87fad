#pragma once
#include "engine/core.h"

/// Its object survives scene changes.
class DontDestroy final : public Component {
    void OnCreate() override { Owner().SurviveScenes(); }
    DESCRIBE(DontDestroy, Component)
};
