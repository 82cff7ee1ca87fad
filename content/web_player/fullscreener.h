#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// The full-screen button of the web version. The web page around the app decides when it shows.
class Fullscreener final : public Component {
public:
    void OnPress(); // tells the page, as only that can change its screen

private:
    void OnFrame() override; // not with a timer, which a paused game would stop

    Needed<Object> _button;

    DESCRIBE(Fullscreener, Component, _button, OnPress)
};
