#pragma once
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// Finds out, after a foul, whether the next player can't hit any of the balls it has to.
class FreeBallDetectorController final : public MatchPart {
public:
    bool TestForFreeBall(int ballId) const; // also true if no such ball is left

private:
    bool IsBlockedByColour(const GenericBallBehaviour& target) const;
    DESCRIBE(FreeBallDetectorController, MatchPart)
};

}
