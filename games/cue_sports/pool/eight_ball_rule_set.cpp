#include "eight_ball_rule_set.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/player.h"
#include "games/cue_sports/match/turn_controller.h"

namespace CueSports {

COMPONENT(EightBallRuleSet);

void EightBallRuleSet::CheckForFirstBallHitFoul(int ballId)
{
    const BallType hit = HelperFunctions::CalculateBallType(ballId);
    const BallType wanted = GetCurrentTurnPlayer().myType;
    if (wanted == BallType::OpenTable ? hit == BallType::Eight : hit != wanted)
        Commit(Fouls::HitWrongBallFirst);
}

void EightBallRuleSet::JudgeShot(bool wasBreak)
{
    const bool wasOpen = isOpenTable;
    const Potted potted = JudgePottedBalls(GetCurrentTurnPlayer());
    if (potted._eight)
        return HandleGameEnded();
    if (wasOpen && !wasBreak && potted._spots != potted._stripes)
        SetPlayerBallType(potted._stripes);
    TestIfOnEightBall(*Match().playerOne);
    TestIfOnEightBall(*Match().playerTwo);
    TestTurn(wasOpen ? potted._spots || potted._stripes : potted._own);
}

EightBallRuleSet::Potted EightBallRuleSet::JudgePottedBalls(const Player& shooter)
{
    Potted potted;
    for (const int ballId : BallsPottedThisShot) {
        const BallType type = HelperFunctions::CalculateBallType(ballId);
        potted._spots |= type == BallType::Spots;
        potted._stripes |= type == BallType::Stripes;
        potted._eight |= type == BallType::Eight;
        potted._own |= type == shooter.myType;
        if (type == BallType::CueBall) {
            Commit(Fouls::PottedCueBall);
            RestoreCueBall();
        } else if (!isOpenTable && type != shooter.myType)
            Commit(Fouls::PottedWrongBall);
    }
    return potted;
}

void EightBallRuleSet::SetPlayerBallType(bool foundStripe)
{
    GetCurrentTurnPlayer().myType = foundStripe ? BallType::Stripes : BallType::Spots;
    GetNextTurnPlayer().myType = foundStripe ? BallType::Spots : BallType::Stripes;
    isOpenTable = false;
}

void EightBallRuleSet::TestIfOnEightBall(Player& player)
{
    if (player.myType != BallType::OpenTable && !IsOnTable(player.myType))
        player.myType = BallType::Eight;
}

void EightBallRuleSet::HandleGameEnded()
{
    const BallType own = GetCurrentTurnPlayer().myType;
    const bool lost = own == BallType::OpenTable || IsOnTable(own) || FoulCommitted() != Fouls::None;
    ShowWinText(Match().turnController->PlayerOnesTurn(), lost);
}

}
