#pragma once
#include "engine/physics/contact.h"
#include "games/cue_sports/match/dependencies_container.h"
#include "games/cue_sports/table/kinds.h"

namespace CueSports {

/// Put this on the cue ball. The spin that the player has chosen takes effect once, when the ball first hits something.
class BallSpinApplicator final : public MatchPart, public HearsCollision {
public:
    void AddSpin(SpinType type) { spinType = type; }

private:
    void HearCollision(const Contact& contact) override;
    SpinType spinType = SpinType::None;
    DESCRIBE(BallSpinApplicator, MatchPart)
};

}
