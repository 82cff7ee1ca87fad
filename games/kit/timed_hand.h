#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// A hand that shows a move for which the child needs the right moment. The game decides when that moment is. Part of
/// assets/Games/Kit/Hands/Timed.json.
class TimedHand final : public Component {
public:
    void PressFor(float seconds); // the hand presses for this long, from now on
    bool IsPressing() const;

    /// Makes the hand tap when `isMoment` becomes true. Call it in every frame. From that moment on it returns true for
    /// a second or so. Let everything stand still during this time, so that the child can see the hand tap, and then do
    /// the same.
    bool TapAt(bool isMoment);

private:
    void OnFrame() override;

    Needed<Object> _finger, _ring;
    double _pressesUntil = 0, _stopsUntil = 0;
    bool _wasMoment = false;
    float _pressed = 0; // 0 to 1

    DESCRIBE(TimedHand, Component, _finger, _ring)
};
