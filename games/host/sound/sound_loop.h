#pragma once
#include "engine/core.h"

/// Put this on an object whose Speaker plays an endless sound, such as an engine or the wind. It pauses the sound while
/// the game stands still, and stops it when all other sounds of the game are stopped. assets/Games/Kit/Loop.json is an
/// object with a Speaker and a SoundLoop.
class SoundLoop final : public Component {
    void OnCreate() override;
    void OnFrame() override;
    bool _rests = false;

    DESCRIBE(SoundLoop, Component)
};
