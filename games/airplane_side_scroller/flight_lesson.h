#pragma once
#include "engine/scene/needed.h"
#include "games/kit/timed_hand.h"

namespace airplane_side_scroller {

class SideFlightPlayer;

/// Shows a hand beside the plane. While the plane waits, the hand asks the child for the tap that starts the flight.
///
/// During the flight, the hand shows how to get the first three stars. It presses when the nose has to turn up towards
/// the next star, and lets go when the nose has to sink. Whenever the child doesn't do the same, the flight slows down,
/// to give the child time to react.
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
