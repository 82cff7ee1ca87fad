#pragma once
#include "engine/core.h"

/// Pauses an endless sound, such as an engine or the wind, while the game stands still, and stops it with all other
/// sound of the game. Put it beside the sound's speaker; assets/Games/Kit/Loop.json has both.
class SoundLoop final : public Component {
    void OnCreate() override;
    void OnFrame() override;
    bool _rests = false;

    DESCRIBE(SoundLoop, Component)
};
