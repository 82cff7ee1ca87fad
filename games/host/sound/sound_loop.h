#pragma once
#include "engine/core.h"

/// Put this beside the speaker of an endless sound, such as an engine or the wind. It pauses the sound while the game
/// stands still, and stops it when all other sounds of the game are stopped. assets/Games/Kit/Loop.json has both
/// components.
class SoundLoop final : public Component {
    void OnCreate() override;
    void OnFrame() override;
    bool _rests = false;

    DESCRIBE(SoundLoop, Component)
};
