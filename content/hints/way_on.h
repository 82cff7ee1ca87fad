#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// On a button that leads on: into a game or on in it, or out of an exercise once nothing else is left to do there.
class WayOn final : public Component {
public:
    static Ref<WayOn> Open(); // that a finger can tap now

    Clip _says; // in an exercise: what is to be tapped

    DESCRIBE(WayOn, Component, _says)
};
