#pragma once
#include "games/cue_sports/match/shot_result_controller.h"

namespace CueSports {

/// The rules that eight-ball and nine-ball have in common: balls have to reach the cushions, and after a foul the other
/// side may put the cue ball anywhere.
class PoolRuleSet : public ShotResultController {
protected:
    virtual void JudgeShot(bool wasBreak) = 0;
    void TestTurn(bool pottedCorrectBall); // decides who plays next

private:
    void ParseShotsResult() final;
    void CheckRails(bool wasBreak);

    bool isBreak = true; // true: the next shot is the first of the match

    DESCRIBE(PoolRuleSet, ShotResultController)
};

}
