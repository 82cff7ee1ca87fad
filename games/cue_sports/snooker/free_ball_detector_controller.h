#pragma once
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// After a foul: can the next player hit none of the balls it has to?
class FreeBallDetectorController final : public MatchPart {
public:
    bool TestForFreeBall(int ballId) const; // also when none is left

private:
    bool IsBlockedByColour(const GenericBallBehaviour& target) const;
    DESCRIBE(FreeBallDetectorController, MatchPart)
};

}
