#pragma once
#include "engine/core.h"

/// Keeps the object that it is on when the scene changes.
class DontDestroy final : public Component {
    void OnCreate() override { Owner().SurviveScenes(); }
    DESCRIBE(DontDestroy, Component)
};
