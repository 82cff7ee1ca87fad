#pragma once
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"

namespace engine {
class Speaker;
}

/// Makes the picture on a button hop while a voice speaks. So the child sees that somebody is speaking, even if the
/// tablet is muted. The picture hops while the Speaker `_voice` speaks. After a tap on the button, the picture also
/// hops while another voice speaks, because this voice probably answers the tap.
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
