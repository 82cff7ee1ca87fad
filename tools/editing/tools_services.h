#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// Creates the objects that live as long as the program, unless they exist already. Every tool's scene begins with an
/// object that has this component.
class ToolsServices final : public Component {
private:
    void OnCreate() override;

    Needed<Object> _services; // each of its children becomes a root object

    DESCRIBE(ToolsServices, Component, _services)
};
