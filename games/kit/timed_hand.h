#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// The hand of assets/Games/Kit/Hands/Timed.json, for moves that need the right moment. The game tells when that is.
class TimedHand final : public Component {
public:
    void PressFor(float seconds); // the hand presses for this long, from now on
    bool IsPressing() const;

    /// Makes the hand tap when the right moment comes. Call it in every frame, and let the target stand still for as
    /// long as it returns true. So the child first sees the hand tap, and then has time to do the same.
    bool TapAt(bool isMoment);

private:
    void OnFrame() override;

    Needed<Object> _finger, _ring;
    double _pressesUntil = 0, _stopsUntil = 0;
    bool _wasMoment = false;
    float _pressed = 0; // 0 to 1

    DESCRIBE(TimedHand, Component, _finger, _ring)
};
