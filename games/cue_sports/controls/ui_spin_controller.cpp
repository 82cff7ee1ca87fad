#include "ui_spin_controller.h"
#include "ball_spin_applicator.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "games/cue_sports/match/turn_controller.h"

namespace CueSports {

COMPONENT(UISpinController);

void UISpinController::OnStart()
{
    Match().turnController->OnTurnToggle.Add(this, [this](bool isAI) {
        ToggleSpinControls(!isAI);
        ResetSpin();
    });
}

void UISpinController::ToggleSpinControls(bool usable)
{
    for (const Ref<Button>& button : buttons)
        button->SetUsable(usable);
}

void UISpinController::Choose(SpinType spin)
{
    constexpr Point sides[] = {{0, 0}, {-1, 0}, {1, 0}, {0, -1}, {0, 1}}; // in the order of SpinType
    Tween::MoveTo(*imgHitPoint, sides[size_t(spin)] * HitPointOffsetValue, 0.15f);
    Match().ballSpinApplicator->AddSpin(spin);
}

}
