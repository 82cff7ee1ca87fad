#pragma once
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// After a foul in snooker, finds out whether other balls are in the way of all the balls that the next player has to
/// hit. If so, this player may hit any ball instead (a "free ball").
class FreeBallDetectorController final : public MatchPart {
public:
    /// `ballId` is the number of the balls that the player has to hit; all red balls have the number 1. Also returns
    /// true if none of these balls is left.
    bool TestForFreeBall(int ballId) const;

private:
    bool IsBlockedByColour(const GenericBallBehaviour& target) const;
    DESCRIBE(FreeBallDetectorController, MatchPart)
};

}
