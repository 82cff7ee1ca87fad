#include "nine_ball_rule_set.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/turn_controller.h"

namespace CueSports {

COMPONENT(NineBallRuleSet);

void NineBallRuleSet::OnPlayersAssigned()
{
    UpdateTargetBall();
    UpdatePlayerTextFields();
}

void NineBallRuleSet::CheckForFirstBallHitFoul(int ballId)
{
    if (ballId != targetBallID)
        Commit(Fouls::HitWrongBallFirst);
}

void NineBallRuleSet::JudgeShot(bool)
{
    if (WasPotted(GenericBallBehaviour::CueBallId)) {
        Commit(Fouls::PottedCueBall);
        RestoreCueBall();
    }
    std::erase_if(ballsRemaining, [this](int ballId) { return WasPotted(ballId); });
    UpdateTargetBall();
    if (WasPotted(9))
        return ShowWinText(Match().turnController->PlayerOnesTurn(), FoulCommitted() != Fouls::None);
    TestTurn(!BallsPottedThisShot.empty());
}

void NineBallRuleSet::UpdateTargetBall()
{
    if (ballsRemaining.empty())
        return;
    targetBallID = ballsRemaining.front();
    UpdatePlayerBallType(targetBallID);
}

}
