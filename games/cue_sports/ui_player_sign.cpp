#include "ui_player_sign.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "player.h"
#include "turn_controller.h"
#include "ui_shot_controller.h"

namespace CueSports {

COMPONENT(UIPlayerSign);

void UIPlayerSign::OnStart()
{
    if (TurnController::gameMode == GameMode::FreeTable)
        return Hide();
    Match().turnController->OnTurnToggle.Add(this, [this](bool) { ShowTurn(); });
}

void UIPlayerSign::ShowTurn()
{
    const TurnController& turns = *Match().turnController;
    const BallType own = turns.PlayerOf(isPlayerOne).myType;
    _balls->SetPicture(Match().uiShotController->LookOf(own)._picture);
    _balls->SetShown(own != BallType::OpenTable);
    const bool isTurn = turns.PlayerOnesTurn() == isPlayerOne;
    _glow->SetShown(isTurn);
    if (isTurn)
        Tween::Punch(Owner());
}

}
