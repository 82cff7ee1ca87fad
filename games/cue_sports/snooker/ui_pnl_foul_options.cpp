#include "ui_pnl_foul_options.h"
#include "engine/ui/button.h"
#include "games/cue_sports/match/player_string_helper.h"
#include "games/cue_sports/match/ui_shot_controller.h"
#include "games/cue_sports/opponent/ai_opponent.h"

namespace CueSports {

COMPONENT(UIPnlFoulOptions);

void UIPnlFoulOptions::ActivatePopup(Fouls foul, Choices choices, bool cueBallPotted, const AIOpponent* aiPlayer)
{
    _choices = std::move(choices);
    UIFoulPopup::ActivatePopup(foul, _choices._onContinue);
    btnContinue->SetUsable(!aiPlayer);
    btnPlayAgain->SetUsable(!aiPlayer);
    btnFreeBall->SetUsable(!aiPlayer && _choices._onFreeBall);
    btnReplaceBalls->SetUsable(!aiPlayer && _choices._onReplaceBalls);
    if (aiPlayer)
        After(3, [this, takesTheTable = cueBallPotted || aiPlayer->PottableBallAvailable()] { Decide(takesTheTable); });
}

void UIPnlFoulOptions::Decide(bool takesTheTable)
{
    const PlayerStringHelper& words = PlayerStringHelper::Current();
    takesTheTable ? Continue() : PlayAgain();
    Match().uiShotController->ActivateNotificationMessage(takesTheTable ? words._continue : words._playAgain);
}

void UIPnlFoulOptions::Choose(Action choice)
{
    if (!IsShown() || !choice)
        return;
    Hide();
    choice();
}

}
