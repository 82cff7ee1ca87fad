#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// Creates the objects that all tools need and that exist until the program ends. If they exist already, does nothing.
/// Every tool's scene begins with an object that has this component.
class ToolsServices final : public Component {
private:
    void OnCreate() override;

    Needed<Object> _services; // each of its child objects becomes a root object

    DESCRIBE(ToolsServices, Component, _services)
};
