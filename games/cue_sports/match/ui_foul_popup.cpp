#include "ui_foul_popup.h"
#include "engine/sound/speaker.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "player_string_helper.h"
#include "turn_controller.h"
#include "ui_shot_controller.h"
#include <utility>

namespace CueSports {

COMPONENT(UIFoulPopup);

void UIFoulPopup::ActivatePopup(Fouls foul, Action onContinueFunction)
{
    const PlayerStringHelper& words = PlayerStringHelper::Current();
    const UIShotController& display = *Match().uiShotController;
    const auto& ball = foul == Fouls::PottedCueBall ? display.LookOf(BallType::CueBall) : display.WantedLook();
    txtFoulMessage->SetText(words.GetFoulString(foul));
    _ball->SetPicture(ball._picture);
    _ball->SetTint(ball._colour);
    _onContinue = std::move(onContinueFunction);
    Show();
    _voice->PlayClip(words.GetFoulVoice(foul));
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
