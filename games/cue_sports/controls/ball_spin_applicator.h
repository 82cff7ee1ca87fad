#pragma once
#include "engine/physics/contact.h"
#include "games/cue_sports/match/dependencies_container.h"
#include "games/cue_sports/table/kinds.h"

namespace CueSports {

/// Stands on the cue ball. Its spin shows at the first thing that the ball meets, and is spent there.
class BallSpinApplicator final : public MatchPart, public HearsCollision {
public:
    void AddSpin(SpinType type) { spinType = type; }

private:
    void HearCollision(const Contact& contact) override;
    SpinType spinType = SpinType::None;
    DESCRIBE(BallSpinApplicator, MatchPart)
};

}
