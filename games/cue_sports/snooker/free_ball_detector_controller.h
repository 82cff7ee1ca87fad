#pragma once
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// After a foul, finds out whether other balls are in the way of all balls that the next player has to hit. This player
/// then gets a free ball.
class FreeBallDetectorController final : public MatchPart {
public:
    bool TestForFreeBall(int ballId) const; // also true if no such ball is left

private:
    bool IsBlockedByColour(const GenericBallBehaviour& target) const;
    DESCRIBE(FreeBallDetectorController, MatchPart)
};

}
