#include "score_controller.h"
#include "ball_movment.h"
#include "handle_soccer_behaviour.h"

namespace racket_game {

COMPONENT(ScoreController);

void ScoreController::RestartGame()
{
    scorePlayer1 = scorePlayer2 = 0;
    PlayOn(true);
}

void ScoreController::GoalPlayer1()
{
    ++scorePlayer1;
    PlayOn(false);
}

void ScoreController::GoalPlayer2()
{
    ++scorePlayer2;
    PlayOn(true);
}

void ScoreController::PlayOn(bool childReceives)
{
    scoreTxtPlayer1->SetValue(scorePlayer1);
    scoreTxtPlayer2->SetValue(scorePlayer2);
    if (std::max(scorePlayer1, scorePlayer2) < goalToWin)
        return ball->StartBall(childReceives);
    ball->PositionBall(childReceives);
    Start(EndGame());
}

Routine ScoreController::EndGame()
{
    const bool isWon = scorePlayer1 > scorePlayer2;
    if (isWon)
        SoccerBehaviourMgr->AddGameWon();
    co_await Seconds(2);

    const AfterRound buttons{._close = [this] { SoccerBehaviourMgr->ExitGameplay(); },
                             ._again = [this] { RestartGame(); }};
    if (isWon)
        SoccerBehaviourMgr->ShowLevelComplete(3, buttons);
    else
        SoccerBehaviourMgr->ShowGameOver(scorePlayer1, buttons);
}

}
