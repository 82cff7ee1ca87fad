#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// On a button that leads on: into a game or on in it, or out of an exercise once nothing else is left to do there.
class WayOn final : public Component {
public:
    static Ref<WayOn> Open();                               // that a finger can tap now
    static void SetOpen(const Object& button, bool isOpen); // if it is one

    bool CanBeTapped() const; // were it switched on
    void Say();

    Clip _says;          // what is to be tapped; in a game none: its goal
    float _patience = 4; // seconds until then, in an exercise: who has done all won't find the button by thinking

    DESCRIBE(WayOn, Component, _says, _patience)
};
