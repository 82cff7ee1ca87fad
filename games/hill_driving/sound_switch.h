#pragma once
#include "engine/core.h"

namespace hill_driving {

/// Beside a switch with two looks: music or effects, of all mini-games.
class SoundSwitch final : public Component {
public:
    void OnPress(); // after the switch has flipped

private:
    void OnEnable() override;
    bool _music = false; // else effects

    DESCRIBE(SoundSwitch, Component, _music, OnPress)
};

}
