#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// The full-screen button of the web page, which shows while the hosting page wants it.
class Fullscreener final : public Component {
public:
    void OnPress(); // only the page can change its screen: it is told

private:
    void OnFrame() override; // not by the clock, which a paused game stops

    Needed<Object> _button;

    DESCRIBE(Fullscreener, Component, _button, OnPress)
};
