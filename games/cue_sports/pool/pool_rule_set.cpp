#include "pool_rule_set.h"
#include "games/cue_sports/match/turn_controller.h"
#include "games/cue_sports/match/ui_foul_popup.h"
#include <utility>

namespace CueSports {

void PoolRuleSet::ParseShotsResult()
{
    const bool wasBreak = std::exchange(isBreak, false);
    CheckRails(wasBreak);
    JudgeShot(wasBreak);
    ResetPostShotVariables();
}

void PoolRuleSet::CheckRails(bool wasBreak)
{
    if (!useRailRules || !BallsPottedThisShot.empty())
        return;
    if (wasBreak && BallsThatHitRail.size() < 4)
        Commit(Fouls::FailedToHitFourBallsOnCushion);
    else if (!wasBreak && BallsThatHitRail.empty())
        Commit(Fouls::FailedToDriveBallOnCushion);
}

void PoolRuleSet::TestTurn(bool pottedCorrectBall)
{
    TurnController& turns = *Match().turnController;
    if (FoulCommitted() == Fouls::None)
        return pottedCorrectBall ? turns.ResetTurn() : turns.ToggleTurn();
    Match().uiFoulPopup->ActivatePopup(FoulCommitted(), [this] {
        GiveBallInHand();
        Match().turnController->ToggleTurn();
    });
}

}
