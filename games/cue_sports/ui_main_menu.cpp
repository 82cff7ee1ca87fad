#include "ui_main_menu.h"
#include "games/cue_sports/match/turn_controller.h"
#include "handle_cue_ball_behaviour.h"

namespace CueSports {

COMPONENT(UIMainMenu);

void UIMainMenu::ChoosePlayers(GameMode mode)
{
    TurnController::gameMode = mode;
    pnlSelectGameType->Show();
}

void UIMainMenu::LoadGameScene(CueMatch match)
{
    pnlSelectGameType->Hide();
    pnlSnookerOptions->Hide();
    HandleCueBallBehaviour::instance->SwitchHud();
    HandleCueBallBehaviour::instance->LoadGame(match);
}

}
