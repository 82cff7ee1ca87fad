#pragma once
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"

namespace engine {
class Speaker;
}

/// Makes the picture on a button hop while its voice plays: a child sees that somebody speaks, even if the tablet is
/// muted.
class MovesWithVoice final : public Component {
private:
    void OnStart() override;
    void OnFrame() override;

    Needed<Object> _picture;
    Ref<Speaker> _voice;    // hops whenever this speaks; null: hops only for what is said after a tap
    bool _hearsAll = false; // hops for any voice; set it where nothing else speaks
    double _askedUntil = 0;
    Tween _hop;

    DESCRIBE(MovesWithVoice, Component, _picture, _voice, _hearsAll)
};
