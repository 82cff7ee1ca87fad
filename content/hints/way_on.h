#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// Put this on a button that the child has to tap to go on: to start a game, to get further in it, or to leave an
/// exercise when nothing else is left to do. If the child doesn't find the button, a voice tells it to tap there.
class WayOn final : public Component {
public:
    static Ref<WayOn> Open(); // returns the WayOn that is switched on and can be tapped now, or null
    static void SetOpen(const Object& button, bool isOpen); // switches the button's WayOn on or off, if it has one

    /// Returns true if the button is usable and nothing covers it, even if this component is switched off.
    bool CanBeTapped() const;
    void Say();

    /// A voice that tells the child to tap this button. Games can leave it empty: the child then hears the game's goal.
    Clip _says;
    /// Seconds that an exercise waits for the child before it plays _says. The time is short because there is nothing
    /// to think about: the child just hasn't noticed the button. Games don't use this value.
    float _patience = 4;

    DESCRIBE(WayOn, Component, _says, _patience)
};
