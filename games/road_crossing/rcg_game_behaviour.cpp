#include "games/road_crossing/rcg_game_behaviour.h"
#include "games/road_crossing/rcg_game_controller.h"

namespace road_crossing {

COMPONENT(RCGGameBehaviour);

GameResult RCGGameBehaviour::Result() const { return {_gameController->Score()}; }

void RCGGameBehaviour::OnStart()
{
    GameAdapter::OnStart();
    if (IsRestart())
        SetupGame();
}

void RCGGameBehaviour::SetupGame()
{
    _splashUI->Hide();
    SwitchHud();
    _gameController->SetHighScore(InputParameters()._coinsCollected);
    _gameController->Show();
    _gameController->Unpause();
}

void RCGGameBehaviour::StopGameTimeUp()
{
    _gameController->EndRun();
    GameAdapter::StopGameTimeUp();
}

}
