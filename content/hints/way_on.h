#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// On a button that leads on: into a game or on in it, or out of an exercise once nothing else is left to do there.
class WayOn final : public Component {
public:
    static Ref<WayOn> Open();                               // that a finger can tap now
    static void SetOpen(const Object& button, bool isOpen); // if it is one

    void Say();

    // in an exercise:
    Clip _says;          // what is to be tapped
    float _patience = 4; // seconds until then: who has done all and sees no button won't find it by thinking

    DESCRIBE(WayOn, Component, _says, _patience)
};
