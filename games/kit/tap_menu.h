#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// Base of a menu that tells the buttons below it apart by their names. A tapped button plays a sound and pulses, and
/// the menu takes no other tap until its Answer has ended.
class TapMenu : public Component {
protected:
    virtual Routine Answer(Name button) = 0;
    void RestFor(float seconds); // takes no taps meanwhile

    void OnCreate() override; // derived classes call these too
    void OnEnable() override { canTap = true; }

private:
    Routine Tap(Ref<Object> button);

    Clip tapSfx;
    float buttonAnimationSpeed = 9; // a pulse grows for 1 / buttonAnimationSpeed seconds, and shrinks for as long
    bool canTap = true;

    DESCRIBE(TapMenu, Component, tapSfx, buttonAnimationSpeed)
};
