#include "ui_foul_popup.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "turn_controller.h"
#include <utility>

namespace CueSports {

COMPONENT(UIFoulPopup);

void UIFoulPopup::ActivatePopup(std::string_view message, Action onContinueFunction)
{
    txtFoulMessage->SetText(message);
    _onContinue = std::move(onContinueFunction);
    Show();
    const bool goesOnAlone = Match().turnController->AIOpponentsTurn() && TurnController::gameType != GameType::Snooker;
    btnContinue->SetUsable(!goesOnAlone);
    if (goesOnAlone)
        After(3, [this] { Continue(); });
}

void UIFoulPopup::Continue()
{
    if (!IsShown())
        return;
    Hide();
    if (const Action next = std::exchange(_onContinue, nullptr))
        next();
}

}
