#include "ui_match_options.h"
#include "handle_cue_ball_behaviour.h"

namespace CueSports {

COMPONENT(UIMatchOptions);

void UIMatchOptions::RestartGame() { HandleCueBallBehaviour::instance->RestartGame(); }
void UIMatchOptions::BackToMainMenu() { HandleCueBallBehaviour::instance->LoadMainMenu(); }

}
