#pragma once
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"

namespace engine {
class Speaker;
}

/// Makes the picture on a button hop while a voice speaks. So a child sees that somebody speaks, even if the tablet is
/// muted. The picture hops for `_voice`, and for any other voice that speaks right after a tap on the button.
class MovesWithVoice final : public Component {
private:
    void OnStart() override;
    void OnFrame() override;

    Needed<Object> _picture;
    Ref<Speaker> _voice;    // may be null
    bool _hearsAll = false; // the picture hops for any voice at any time; for screens where nothing else speaks
    double _askedUntil = 0;
    Tween _hop;

    DESCRIBE(MovesWithVoice, Component, _picture, _voice, _hearsAll)
};
