#pragma once
#include "engine/scene/needed.h"
#include "games/kit/timed_hand.h"

namespace airplane_side_scroller {

class SideFlightPlayer;

/// Beside the plane. A hand asks for the first tap. To a child who has won no level it shows in flight, too, how to get
/// the first stars: it presses while the next one lies above the nose. The flight slows down until the child does the
/// same; at full speed the nose turns by a right angle in that time.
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
