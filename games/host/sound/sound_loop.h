#pragma once
#include "engine/core.h"

/// Beside a speaker that goes on and on, as an engine or the wind does: it rests while the game stands still, and ends
/// with all other sound of the game. Games/Kit/Loop has both.
class SoundLoop final : public Component {
    void OnCreate() override;
    void OnFrame() override;
    bool _rests = false;

    DESCRIBE(SoundLoop, Component)
};
