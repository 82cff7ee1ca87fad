#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// Games/Kit/Hands/Timed: for moves that need the right moment. The game says when it is.
class TimedHand final : public Component {
public:
    void PressFor(float seconds); // from now on
    bool IsPressing() const;

    /// Taps when the moment comes; to be called every frame. A child sees that first and then taps, so as long as the
    /// answer is yes, whatever has to be met stands still.
    bool TapAt(bool isMoment);

private:
    void OnFrame() override;

    Needed<Object> _finger, _ring;
    double _pressesUntil = 0, _stopsUntil = 0;
    bool _wasMoment = false;
    float _pressed = 0; // 0 to 1

    DESCRIBE(TimedHand, Component, _finger, _ring)
};
