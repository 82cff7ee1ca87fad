#include "ui_main_menu.h"
#include "handle_cue_ball_behaviour.h"
#include "turn_controller.h"

namespace CueSports {

COMPONENT(UIMainMenu);

void UIMainMenu::Play(GameMode mode)
{
    TurnController::gameMode = mode;
    TurnController::gameType = GameType::EightBall;
    HandleCueBallBehaviour::instance->SwitchHud();
    HandleCueBallBehaviour::instance->Load8BallGame();
}

}
