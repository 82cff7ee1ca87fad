#pragma once
#include "engine/scene/needed.h"
#include "games/kit/timed_hand.h"

namespace airplane_side_scroller {

class SideFlightPlayer;

/// Shows a hand beside the plane, which asks the child for the first tap. If the child hasn't won a level yet, the hand
/// also shows during the flight how to get the first stars: it presses while the next star is above the plane's nose.
/// Until the child does the same, the flight is slowed down: at full speed the nose would turn by a right angle before
/// the child reacts.
class FlightLesson final : public Component {
    void OnStart() override;
    void OnFrame() override;
    bool IsStarAboveNose() const;

    Needed<SideFlightPlayer> _plane;
    Needed<TimedHand> _hint;
    bool _guides = false;

    DESCRIBE(FlightLesson, Component, _plane, _hint)
};

}
