#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// The full-screen button of the web version. The web page around the app decides when it shows.
class Fullscreener final : public Component {
public:
    void OnPress(); // asks the web page, which alone can switch to the full screen

private:
    void OnFrame() override; // shows or hides the button; a paused game would stop a timer

    Needed<Object> _button;

    DESCRIBE(Fullscreener, Component, _button, OnPress)
};
