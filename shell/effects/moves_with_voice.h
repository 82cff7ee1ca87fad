#pragma once
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"

namespace engine {
class Speaker;
}

/// The speaker on a button hops while its voice runs: on a muted tablet, too, a child sees that somebody speaks.
class MovesWithVoice final : public Component {
private:
    void OnStart() override;
    void OnFrame() override;

    Needed<Object> _picture;
    Ref<Speaker> _voice;    // speaks without being asked, too. None: what is said after a tap on the button
    bool _hearsAll = false; // nothing else speaks here
    double _askedUntil = 0;
    Tween _hop;

    DESCRIBE(MovesWithVoice, Component, _picture, _voice, _hearsAll)
};
