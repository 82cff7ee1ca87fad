#include "shot_result_controller.h"
#include "free_ball_controller.h"
#include "games/host/sound/audio_controller.h"
#include "generic_ball_behaviour.h"
#include "handle_cue_ball_behaviour.h"
#include "player.h"
#include "shot_progress_controller.h"
#include "turn_controller.h"
#include "ui_foul_popup.h"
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
    if (TurnController::gameMode == GameMode::FreeTable)
        ParseShotFreeTable();
    else
        ParseShotsResult();
    ResetPostShotVariables();
}

void ShotResultController::ParseShotFreeTable()
{
    if (std::find(BallsPottedThisShot.begin(), BallsPottedThisShot.end(), GenericBallBehaviour::CueBallId) !=
        BallsPottedThisShot.end()) {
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

void ShotResultController::TestTurn(bool pottedCorrectBall)
{
    TurnController& turns = *Match().turnController;
    if (foulCommitted == Fouls::None)
        return pottedCorrectBall ? turns.ResetTurn() : turns.ToggleTurn();
    Match().uiFoulPopup->ActivatePopup(PlayerStringHelper::Current().GetFoulString(foulCommitted), [this] {
        GiveBallInHand();
        Match().turnController->ToggleTurn();
    });
}

// ---- the end ----

/// The first player is the child who is signed in; against the computer it is the second one.
static bool IsChildsWin(bool isOnesWin)
{
    switch (TurnController::gameMode) {
    case GameMode::PlayerVSPlayer: return isOnesWin;
    case GameMode::PlayerVSAI: return !isOnesWin;
    default: return false;
    }
}

void ShotResultController::ShowWinText(bool playerOnesTurn, bool lostGame)
{
    Start(EndGame(playerOnesTurn != lostGame));
}

Routine ShotResultController::EndGame(bool isOnesWin)
{
    const std::string whoWon = PlayerStringHelper::Current().GetEndGameText(isOnesWin);
    Match().uiPnlMatchResult->Activate(whoWon);
    const bool isChildsWin = IsChildsWin(isOnesWin);
    if (isChildsWin)
        HandleCueBallBehaviour::instance->AddGameWon();
    isChildsWin ? AudioController::Current().PlayCoinCollected() : AudioController::Current().PlayGameOver();
    co_await Seconds(2.5f);
    HandleCueBallBehaviour* game = HandleCueBallBehaviour::instance.Get();
    const Action toMenu = [game] { game->LoadMainMenu(); };
    const AfterRound buttons{toMenu, [game] { game->RestartGame(); }, toMenu};
    isChildsWin ? game->ShowLevelComplete(3, buttons) : game->ShowGameOver(0, buttons, whoWon);
}

}
