#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// Put it on a button that leads on: into a game or further in it, or out of an exercise when nothing else is left to
/// do.
class WayOn final : public Component {
public:
    static Ref<WayOn> Open();                               // the one that is switched on and can be tapped now
    static void SetOpen(const Object& button, bool isOpen); // does nothing for other buttons

    /// True if the button is usable and nothing covers it, even if this component is switched off.
    bool CanBeTapped() const;
    void Say();

    Clip _says;          // tells what to tap; may be null in games, which then say their goal
    float _patience = 4; // seconds until it speaks, in an exercise; short, as thinking doesn't help to find a button

    DESCRIBE(WayOn, Component, _says, _patience)
};
