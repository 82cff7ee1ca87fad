#pragma once
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"

namespace engine {
class Speaker;
}

/// Makes `_picture` hop while the Speaker `_voice` speaks, so that a child notices the voice even if the tablet is
/// muted. If this component is on a button, the picture also hops while any other voice speaks right after a tap,
/// because that voice probably answers the tap.
class MovesWithVoice final : public Component {
private:
    void OnStart() override;
    void OnFrame() override;

    Needed<Object> _picture;
    Ref<Speaker> _voice;    // may be null
    bool _hearsAll = false; // true: the picture hops while any voice speaks, even without a tap
    double _askedUntil = 0;
    Tween _hop;

    DESCRIBE(MovesWithVoice, Component, _picture, _voice, _hearsAll)
};
