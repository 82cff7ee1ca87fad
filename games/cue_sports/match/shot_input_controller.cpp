#include "shot_input_controller.h"
#include "aim_line_controller.h"
#include "engine/motion/tween.h"
#include "engine/physics/body.h"
#include "engine/ui/input.h"
#include "free_ball_controller.h"
#include "games/cue_sports/table/sound_controller.h"
#include "games/cue_sports/table/table.h"
#include "generic_ball_behaviour.h"
#include "shot_progress_controller.h"
#include "turn_controller.h"
#include "ui_shot_controller.h"
#include "view_controller.h"

namespace CueSports {

COMPONENT(ShotInputController);

void ShotInputController::OnStart()
{
    Match().viewController->OnCameraViewChange.Add(this, [this](bool topDown) { ChangeView(topDown); });
    ChangeView(true);
    Match().aimLineController->LookAt(_rack);
    ActivateLine();
}

void ShotInputController::ChangeView(bool topDown)
{
    rotationAimSpeed = topDown ? rotateAimSpeedTopDown : rotateAimSpeedBehindView;
    cueObject->SetPosition({0, topDown ? 0.05f : 0, -0.8f}); // from above it lies over the balls
}

bool ShotInputController::IsHumansMove() const
{
    return Match().turnController->IsTurnOpen() && !Match().turnController->AIOpponentsTurn() &&
           !Match().shotProgressController->ShotIsInProgress && !Match().freeBallController->FreeBallIsActive &&
           !_waitsForNomination;
}

// ---- aiming ----

void ShotInputController::OnFrame()
{
    const bool isMove = IsHumansMove();
    const FreeBallController& freeBall = *Match().freeBallController;
    const bool placesAnywhere = freeBall.FreeBallIsActive && !freeBall.UsePlacementAreaColliders &&
                                !Match().turnController->AIOpponentsTurn();
    Match().uiShotController->InviteToShoot(isMove && cueObject->IsOn());
    _aimRing->SetShown(isMove && !cueObject->IsOn());
    _aimHint->SetShown(_aimRing->IsOn() || (placesAnywhere && !Input::Pointer()._isDown));
    _aimRing->SetPosition(HelperFunctions::ZeroOutY(Match().cueBall->Owner().Position()));
    if (!isMove)
        return;
    ReadKeys();
    if (Input::Pointer()._isDown && !Input::IsOverUi() && Match().viewController->ShowingTopDown()) {
        Match().aimLineController->LookAt(Match().viewController->OnTable(Input::Pointer()._position));
        ActivateLine();
    } else if (moveRightAim)
        RotateAim(rotationAimSpeed);
    else if (moveLeftAim)
        RotateAim(-rotationAimSpeed);
    _stick->SetPosition({0, 0, -0.2f * Match().uiShotController->GetNormalizedPowerSliderValue()});
}

void ShotInputController::ReadKeys()
{
    const auto read = [](bool& moves, Key letter, Key arrow) {
        if (Input::WentDown(letter) || Input::WentDown(arrow))
            moves = true;
        if (Input::WentUp(letter) || Input::WentUp(arrow))
            moves = false;
    };
    read(moveLeftAim, Key('A'), Key::Left);
    read(moveRightAim, Key('D'), Key::Right);
    if (Input::WentUp(Key('W')) || Input::WentUp(Key::Up))
        ShootSequence();
}

void ShotInputController::RotateAim(float speed)
{
    Match().aimLineController->TurnBy(speed * Time::Frame());
    ActivateLine();
}

void ShotInputController::ActivateLine()
{
    Match().aimLineController->MakeAimLine();
    cueObject->Show();
}

void ShotInputController::AiLookAndShoot(Point3 targetPosition)
{
    Match().aimLineController->LookAt(targetPosition);
    ActivateLine();
    Tween::MoveTo(*_stick, {0, 0, -0.2f * Match().uiShotController->GetNormalizedPowerSliderValue()}, 0.6f);
    After(1, [this] { Start(Shoot()); });
}

// ---- the blow ----

void ShotInputController::ShootSequence()
{
    if (cueObject->IsOn() && IsHumansMove())
        Start(Shoot());
}

Routine ShotInputController::Shoot()
{
    Match().shotProgressController->ShotIsInProgress = true;
    Match().aimLineController->DeactivateLine();
    co_await Tween::MoveTo(*_stick, {0, 0, -0.3f}, 0.25f);
    co_await Tween::MoveTo(*_stick, {0, 0, 0.03f}, 0.07f).Ease(Ease::QuadIn);
    cueObject->Hide();
    StrikeCueBall();
    co_await Seconds(1);
    Match().shotProgressController->CheckForShotCompletion = true;
}

void ShotInputController::StrikeCueBall()
{
    const float power = Match().uiShotController->GetPowerSliderValue();
    Match().cueBall->Solid().AddImpulse(Match().aimLineController->Forward() * power);
    Match().soundController->PlayRandomCueStrikeSound();
}

}
