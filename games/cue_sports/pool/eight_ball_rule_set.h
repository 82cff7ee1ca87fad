#pragma once
#include "pool_rule_set.h"

namespace CueSports {

/// One side has to pot the plain balls, and the other side the striped balls. A side that has potted all its balls wins
/// by potting the eight. A side that pots the eight earlier loses.
class EightBallRuleSet final : public PoolRuleSet {
private:
    void CheckForFirstBallHitFoul(int ballId) override;
    void JudgeShot(bool wasBreak) override;

    /// What was potted in one shot.
    struct Potted {
        bool _spots = false, _stripes = false, _eight = false;
        bool _own = false; // at least one ball of the shooter's kind
    };
    Potted JudgePottedBalls(const Player& shooter);
    void SetPlayerBallType(bool foundStripe);
    void TestIfOnEightBall(Player& player);
    void HandleGameEnded();

    bool isOpenTable = true; // nobody has a kind of balls yet

    DESCRIBE(EightBallRuleSet, PoolRuleSet)
};

}
