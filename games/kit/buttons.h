#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"
#include <optional>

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

/// Beside each button of a pad that is held: the one under the thumb counts, also when it has slid there from another.
/// A thumb that slips off into nothing still holds the last one.
class SlidingThumb final : public Component, public HearsDown, public HearsUp, public HearsEnter {
    void OnDisable() override { _finger.reset(); }
    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    void HearEnter(const PointerEvent& event) override;
    SlidingThumb* HeldBy(int finger) const; // of its neighbours or itself
    void LetGo(const PointerEvent& event);

    std::optional<int> _finger;

    DESCRIBE(SlidingThumb, Component)
};
