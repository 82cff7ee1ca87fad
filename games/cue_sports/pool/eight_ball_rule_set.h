#pragma once
#include "pool_rule_set.h"

namespace CueSports {

/// One side pots the plain balls, the other the striped ones, and then the eight. Who pots the eight too early has
/// lost.
class EightBallRuleSet final : public PoolRuleSet {
private:
    void CheckForFirstBallHitFoul(int ballId) override;
    void JudgeShot(bool wasBreak) override;

    /// What was potted in one shot.
    struct Potted {
        bool _spots = false, _stripes = false, _eight = false;
        bool _own = false; // of the shooter's kind
    };
    Potted JudgePottedBalls(const Player& shooter);
    void SetPlayerBallType(bool foundStripe);
    void TestIfOnEightBall(Player& player);
    void HandleGameEnded();

    bool isOpenTable = true; // nobody has a kind of balls yet

    DESCRIBE(EightBallRuleSet, PoolRuleSet)
};

}
