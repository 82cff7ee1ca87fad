#pragma once
#include "games/cue_sports/match/shot_result_controller.h"

namespace CueSports {

/// What eight-ball and nine-ball share: balls have to reach the cushions, and a foul gives the other side the cue ball.
class PoolRuleSet : public ShotResultController {
protected:
    virtual void JudgeShot(bool wasBreak) = 0;
    void TestTurn(bool pottedCorrectBall); // decides who plays next

private:
    void ParseShotsResult() final;
    void CheckRails(bool wasBreak);

    bool isBreak = true; // the next shot is the first

    DESCRIBE(PoolRuleSet, ShotResultController)
};

}
