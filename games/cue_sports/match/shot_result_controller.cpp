#include "shot_result_controller.h"
#include "free_ball_controller.h"
#include "generic_ball_behaviour.h"
#include "player.h"
#include "shot_progress_controller.h"
#include "turn_controller.h"
#include "ui_pnl_match_result.h"
#include "ui_shot_controller.h"
#include <algorithm>
#include <utility>

namespace CueSports {

void ShotResultController::OnStart()
{
    Event<>& isOver = Match().shotProgressController->OnShotOver;
    isOver.Add(this, [this] { TestFirstBallHitInShot(); });
    isOver.Add(this, [this] { ParseShotResults(); });
}

Player& ShotResultController::GetCurrentTurnPlayer() const
{
    return Match().turnController->PlayerOf(Match().turnController->PlayerOnesTurn());
}
Player& ShotResultController::GetNextTurnPlayer() const
{
    return Match().turnController->PlayerOf(!Match().turnController->PlayerOnesTurn());
}

void ShotResultController::UpdatePlayerTextFields()
{
    const PlayerStringHelper& words = PlayerStringHelper::Current();
    Match().uiShotController->SetScorePlayerScores(words.GetPlayerName(true), words.GetPlayerName(false));
}

// ---- during a shot ----

void ShotResultController::PassFirstBallHitInShot(int ballId)
{
    if (!std::exchange(FirstBallHitInShot, true))
        CheckForFirstBallHitFoul(ballId);
}

void ShotResultController::AddHitRailBall(int ballId)
{
    if (useRailRules && std::find(BallsThatHitRail.begin(), BallsThatHitRail.end(), ballId) == BallsThatHitRail.end())
        BallsThatHitRail.push_back(ballId);
}

void ShotResultController::LowSpeedBallHit(int ballId)
{
    if (LowSpeedBall < 0)
        LowSpeedBall = ballId;
}

void ShotResultController::Commit(Fouls foul)
{
    if (foulCommitted == Fouls::None)
        foulCommitted = foul;
}

// ---- when all balls lie still ----

void ShotResultController::TestFirstBallHitInShot()
{
    if (!FirstBallHitInShot && LowSpeedBall >= 0)
        CheckForFirstBallHitFoul(LowSpeedBall);
    else if (!FirstBallHitInShot)
        Commit(Fouls::NoBallHit);
    LowSpeedBall = -1;
    FirstBallHitInShot = false;
}

void ShotResultController::ParseShotResults()
{
    Match().turnController->EndTurn();
    if (TurnController::gameMode != GameMode::FreeTable)
        return ParseShotsResult();
    ParseShotFreeTable();
    ResetPostShotVariables();
}

void ShotResultController::ParseShotFreeTable()
{
    if (WasPotted(GenericBallBehaviour::CueBallId)) {
        RestoreCueBall();
        GiveBallInHand();
    }
    Match().turnController->ResetTurn();
}

void ShotResultController::ResetPostShotVariables()
{
    foulCommitted = Fouls::None;
    BallsPottedThisShot.clear();
    BallsThatHitRail.clear();
}

void ShotResultController::RestoreCueBall() { Match().cueBall->OnPostReplace(false); }

void ShotResultController::GiveBallInHand()
{
    Match().freeBallController->ActivateFreeBall();
    Match().uiShotController->ActivateNotificationMessage(PlayerStringHelper::Current()._freeBall);
}

bool ShotResultController::IsOnTable(BallType type) const
{
    const auto& balls = Match().shotProgressController->Balls;
    return std::any_of(balls.begin(), balls.end(),
                       [type](const auto& ball) { return ball && ball->GetBallType() == type; });
}

bool ShotResultController::WasPotted(int ballId) const { return std::ranges::count(BallsPottedThisShot, ballId) > 0; }

void ShotResultController::UpdatePlayerBallType(int ballId)
{
    Match().playerOne->myType = Match().playerTwo->myType = HelperFunctions::CalculateBallType(ballId);
}

void ShotResultController::ShowWinText(bool playerOnesTurn, bool lostGame)
{
    const bool isOnesWin = playerOnesTurn != lostGame;
    Match().uiPnlMatchResult->Activate(PlayerStringHelper::Current().GetEndGameText(isOnesWin));
    Match().OnMatchOver.Raise(isOnesWin);
}

}
