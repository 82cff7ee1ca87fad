#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// First in the scene of every tool: makes what lives for the whole run, unless that is there already.
class ToolsServices final : public Component {
private:
    void OnCreate() override;

    Needed<Object> _services; // each of its children becomes a root

    DESCRIBE(ToolsServices, Component, _services)
};
