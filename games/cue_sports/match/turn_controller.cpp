#include "turn_controller.h"
#include "player.h"
#include "player_string_helper.h"
#include "shot_result_controller.h"
#include "ui_shot_controller.h"

namespace CueSports {

COMPONENT(TurnController);

void TurnController::OnStart()
{
    Match().shotResultController->OnPlayersAssigned();
    SetPlayerOnesTurn(gameMode != GameMode::FreeTable && Random::Whole(0, 2) == 0);
}

Player& TurnController::PlayerOf(bool isOne) const { return isOne ? *Match().playerOne : *Match().playerTwo; }
bool TurnController::AIOpponentsTurn() const { return PlayerOf(playerOnesTurn).isAI; }

void TurnController::SetPlayerOnesTurn(bool isOnes)
{
    playerOnesTurn = isOnes;
    _isOpen = true;
    Match().uiShotController->ToggleControlsInteractability(false);
    SetUpTurn(PlayerOf(isOnes));
    OnTurnToggle.Raise(AIOpponentsTurn());
}

void TurnController::EndTurn()
{
    _isOpen = false;
    Match().uiShotController->ToggleControlsInteractability(false);
}

void TurnController::SetUpTurn(Player& player)
{
    UIShotController& display = *Match().uiShotController;
    display.DisableTurnArrow();
    Action showArrow;
    if (gameMode != GameMode::FreeTable)
        showArrow = [this] { Match().uiShotController->ActivateTurnArrow(playerOnesTurn); };
    display.ActivateTurnMessage(PlayerStringHelper::Current().GetTurnText(playerOnesTurn), showArrow);
    if (!player.isAI) {
        display.ToggleControlsInteractability(true);
        display.SetNormalizedPowerSliderValue(0.5f);
    }
    player.OnTurn();
    display.SetPlayerTypeImage(player.myType);
}

}
