#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// Marks a button that the child has to tap to go on: to start a game, to get further in it, or to leave an exercise
/// when nothing else is left to do. A child who doesn't find the button is told to tap it.
class WayOn final : public Component {
public:
    static Ref<WayOn> Open(); // the one that is switched on and can be tapped now; null if there is none
    static void SetOpen(const Object& button, bool isOpen); // does nothing if the button has no WayOn

    /// True if the button is usable and nothing covers it, even if this component is switched off.
    bool CanBeTapped() const;
    void Say();

    Clip _says;          // tells what to tap; may be null in games, which then say their goal
    float _patience = 4; // seconds until it speaks, in an exercise; short, as thinking doesn't help to find a button

    DESCRIBE(WayOn, Component, _says, _patience)
};
