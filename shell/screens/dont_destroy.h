#pragma once
#include "engine/core.h"

/// Put this on an object that should stay when the scene changes.
class DontDestroy final : public Component {
    void OnCreate() override { Owner().SurviveScenes(); }
    DESCRIBE(DontDestroy, Component)
};
