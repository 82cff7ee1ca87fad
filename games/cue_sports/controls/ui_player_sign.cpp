#include "ui_player_sign.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "games/cue_sports/match/player.h"
#include "games/cue_sports/match/turn_controller.h"
#include "games/cue_sports/match/ui_shot_controller.h"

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
    const Player& player = turns.PlayerOf(isPlayerOne);
    const bool hasOwnBalls = TurnController::gameType == GameType::EightBall && player.myType != BallType::OpenTable;
    _balls->SetPicture(hasOwnBalls ? Match().uiShotController->LookOf(player.myType)._picture : player._face);
    _balls->SetShown(hasOwnBalls || player.isAI);
    const bool isTurn = turns.PlayerOnesTurn() == isPlayerOne;
    _glow->SetShown(isTurn);
    if (isTurn)
        Tween::Punch(Owner());
}

}
