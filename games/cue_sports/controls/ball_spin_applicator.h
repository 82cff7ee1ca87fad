#pragma once
#include "engine/physics/contact.h"
#include "games/cue_sports/match/dependencies_container.h"
#include "games/cue_sports/table/kinds.h"

namespace CueSports {

/// Part of the cue ball. The chosen spin takes effect at the first thing that the ball hits, and is used up there.
class BallSpinApplicator final : public MatchPart, public HearsCollision {
public:
    void AddSpin(SpinType type) { spinType = type; }

private:
    void HearCollision(const Contact& contact) override;
    SpinType spinType = SpinType::None;
    DESCRIBE(BallSpinApplicator, MatchPart)
};

}
