#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// A hand that shows the child when to press, in games where the right moment matters. The game tells the hand when
/// that moment is. Part of assets/Games/Kit/Hands/Timed.json.
class TimedHand final : public Component {
public:
    void PressFor(float seconds); // the hand presses for this long, from now on
    bool IsPressing() const;

    /// Call this in every frame. When `isMoment` becomes true, the hand taps, and the function returns true for about a
    /// second. Stop the game's movement as long as the function returns true, so that the child has time to tap, too.
    bool TapAt(bool isMoment);

private:
    void OnFrame() override;

    Needed<Object> _finger, _ring;
    double _pressesUntil = 0, _stopsUntil = 0;
    bool _wasMoment = false;
    float _pressed = 0; // 0 to 1

    DESCRIBE(TimedHand, Component, _finger, _ring)
};
