#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// Base of a menu. Its buttons are the child objects below it, and it recognises them by their names. When a button is
/// tapped, it plays a sound and gets larger for a moment. The menu ignores all other taps until the routine Answer has
/// ended.
class TapMenu : public Component {
protected:
    virtual Routine Answer(Name button) = 0;
    void RestFor(float seconds); // ignores all taps for this time

    void OnCreate() override; // if you override OnCreate or OnEnable, call the base class's version
    void OnEnable() override { canTap = true; }

private:
    Routine Tap(Ref<Object> button);

    Clip tapSfx;
    // A tapped button grows for 1 / buttonAnimationSpeed seconds, and then shrinks for as long.
    float buttonAnimationSpeed = 9;
    bool canTap = true;

    DESCRIBE(TapMenu, Component, tapSfx, buttonAnimationSpeed)
};
