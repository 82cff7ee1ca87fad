#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// Base of a menu that tells the buttons below it apart by their names. A tapped one sounds and pulses, and the menu
/// takes no other tap until its answer has ended.
class TapMenu : public Component {
protected:
    virtual Routine Answer(Name button) = 0;
    void RestFor(float seconds); // takes no taps

    void OnCreate() override; // derived ones call these too
    void OnEnable() override { canTap = true; }

private:
    Routine Tap(Ref<Object> button);

    Clip tapSfx;
    float buttonAnimationSpeed = 9; // a pulse grows for 1 / this seconds, and shrinks as long
    bool canTap = true;

    DESCRIBE(TapMenu, Component, tapSfx, buttonAnimationSpeed)
};
