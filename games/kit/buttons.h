#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"
#include <optional>

/// The buttons Back, Gear (for the settings), Leave and Restart call these functions. assets/Games/Kit has the buttons
/// for all games.
class HostButtons final : public Component {
public:
    void Back();
    void Gear();
    void Leave();   // ends the game without asking first; the school gets the result so far
    void Restart(); // makes a new copy of the game, which skips its splash

private:
    DESCRIBE(HostButtons, Component, Back, Gear, Leave, Restart)
};

/// Stops game time while its object is shown.
class StopsTime final : public Component {
    void OnEnable() override;
    void OnDisable() override;
    float _scale = 1;

    DESCRIBE(StopsTime, Component)
};

/// Turns music or effects on and off, in all games that the child plays. Put this on the same object as a CustomToggle.
class SoundSwitch final : public Component {
public:
    void OnPress(); // call it after the CustomToggle has changed

private:
    void OnEnable() override;
    bool _music = false; // true: switches the music; false: the effects

    DESCRIBE(SoundSwitch, Component, _music, OnPress)
};

/// Put this on each of several buttons that lie side by side. A thumb can then slide from one button to the next,
/// without lifting: the button under the thumb is pressed. If the thumb slips off all buttons, the last one stays
/// pressed.
class SlidingThumb final : public Component, public HearsDown, public HearsUp, public HearsEnter {
    void OnDisable() override { _finger.reset(); }
    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    void HearEnter(const PointerEvent& event) override;
    SlidingThumb* HeldBy(int finger) const; // which of these buttons this finger holds
    void LetGo(const PointerEvent& event);

    std::optional<int> _finger;

    DESCRIBE(SlidingThumb, Component)
};
