#pragma once
#include "engine/core.h"

/// What Back, the gear and the pause menu of the kit do, whichever game runs.
class HostButtons final : public Component {
public:
    void Back();
    void Gear();
    void Leave();   // at once, with what has been kept
    void Restart(); // the game is made anew, without its splash

private:
    DESCRIBE(HostButtons, Component, Back, Gear, Leave, Restart)
};

/// The game stands still while this shows.
class StopsTime final : public Component {
    void OnEnable() override;
    void OnDisable() override;
    float _scale = 1;

    DESCRIBE(StopsTime, Component)
};

/// Beside a switch with two looks: music or effects, of all games of the child.
class SoundSwitch final : public Component {
public:
    void OnPress(); // after the switch has flipped

private:
    void OnEnable() override;
    bool _music = false; // else effects

    DESCRIBE(SoundSwitch, Component, _music, OnPress)
};
