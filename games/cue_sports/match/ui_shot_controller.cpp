#include "ui_shot_controller.h"
#include "engine/motion/animation.h"
#include "engine/storage/json.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "player_string_helper.h"

namespace CueSports {

COMPONENT(UIShotController);

void UIShotController::OnCreate()
{
    _turn._text = txtTurnMessage;
    _notification._text = txtCenterMessage;
    _lower._text = txtCenterLowerMessage;
}

void UIShotController::ToggleControlsInteractability(bool usable)
{
    for (const Ref<Button>& button : {btnAimArrowLeft, btnAimArrowRight})
        button->SetUsable(usable);
    powerSlider->SetUsable(usable);
}

void UIShotController::InviteToShoot(bool isAimed)
{
    btnShoot->SetUsable(isAimed);
    btnShoot->Get<Animation>()->SwitchOn(isAimed);
    if (!isAimed)
        btnShoot->Owner().SetScale(1); // it may have stopped in the middle of a pulse
}

float UIShotController::GetPowerSliderValue() const { return powerSlider->Value(); }
float UIShotController::GetNormalizedPowerSliderValue() const { return powerSlider->Part(); }
void UIShotController::SetNormalizedPowerSliderValue(float part) { powerSlider->Set(powerSlider->Highest() * part); }

void UIShotController::DisableTurnArrow() { imgTurnArrow->Hide(); }
void UIShotController::ActivateTurnArrow(bool pointLeft)
{
    imgTurnArrow->SetScale({pointLeft ? -1.0f : 1.0f, 1, 1});
    imgTurnArrow->Show();
}

void UIShotController::SetScorePlayerScores(std::string_view playerOne, std::string_view playerTwo)
{
    txtPlayerOneScore->SetText(playerOne);
    txtPlayerTwoScore->SetText(playerTwo);
}

void UIShotController::SetPlayerTypeImage(BallType type)
{
    _wanted = type;
    const TypeLook& look = WantedLook();
    imgType->SetPicture(look._picture);
    imgType->SetTint(look._colour);
    txtLowerRightMessage->SetText(look._caption);
}

void UIShotController::SetLowerLeftMessage(BallType type)
{
    txtLowerRightMessage->SetText(type == BallType::OpenTable ? PlayerStringHelper::Current()._openTable
                                                              : std::string(EnumName(type)));
}

void UIShotController::Say(Message& place, std::string_view message, float seconds, Action actionAfter)
{
    Stop(place._hiding);
    place._text->Show();
    place._text->SetText(message);
    place._hiding = After(seconds, [text = place._text, actionAfter] {
        text->Hide();
        if (actionAfter)
            actionAfter();
    });
}

}
