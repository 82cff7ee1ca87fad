#pragma once
#include "engine/core.h"

namespace story_book {

/// Makes an icon grow and shrink again and again, so that the child notices it.
class IBIconEffect final : public Component {
public:
    void StartEffect();
    void StopEffect();

private:
    Routine Pulse();
    Routine ScaleTo(float scale);

    float delay = 1;
    bool _alongX = true, _alongY = true;
    float _from = 1, _to = 1.1f;
    float _duration = 0.5f; // in seconds; growing and shrinking each take this long
    Ref<Job> _pulse;

    DESCRIBE(IBIconEffect, Component, delay, _alongX, _alongY, _from, _to, _duration, StartEffect, StopEffect)
};

}
