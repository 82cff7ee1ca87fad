#pragma once
#include "pool_rule_set.h"

namespace CueSports {

/// The cue ball must always hit the ball with the lowest number first. The side that pots the nine wins, unless the
/// shot was a foul.
class NineBallRuleSet final : public PoolRuleSet {
private:
    void OnPlayersAssigned() override;
    void CheckForFirstBallHitFoul(int ballId) override;
    void JudgeShot(bool wasBreak) override;
    void UpdateTargetBall();

    int targetBallID = 1;
    std::vector<int> ballsRemaining{1, 2, 3, 4, 5, 6, 7, 8, 9};

    DESCRIBE(NineBallRuleSet, PoolRuleSet)
};

}
