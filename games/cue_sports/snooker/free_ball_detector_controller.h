#pragma once
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// After a foul in snooker, finds out whether the next player has a clear shot at a ball that the rules allow. If
/// there is no clear shot, this player may hit any other ball instead (a "free ball").
class FreeBallDetectorController final : public MatchPart {
public:
    /// Returns true if the next player has no clear shot at any ball with the number `ballId`. All red balls have the
    /// number 1.
    bool TestForFreeBall(int ballId) const;

private:
    bool IsBlockedByColour(const GenericBallBehaviour& target) const;
    DESCRIBE(FreeBallDetectorController, MatchPart)
};

}
