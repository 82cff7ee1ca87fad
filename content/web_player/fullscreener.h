#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// The full-screen button of the web version. The web page around the app decides whether the button shows.
class Fullscreener final : public Component {
public:
    void OnPress(); // asks the web page to switch to full screen, which the app can't do itself

private:
    void OnFrame() override; // shows or hides the button, even while a game is paused

    Needed<Object> _button;

    DESCRIBE(Fullscreener, Component, _button, OnPress)
};
