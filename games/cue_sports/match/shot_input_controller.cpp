#include "shot_input_controller.h"
#include "aim_line_controller.h"
#include "engine/motion/tween.h"
#include "engine/physics/body.h"
#include "engine/physics/physics.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "free_ball_controller.h"
#include "games/cue_sports/table/sound_controller.h"
#include "games/cue_sports/table/table.h"
#include "games/host/guide/guide.h"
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
    cueObject->SetPosition({0, topDown ? 0.05f : 0, -0.8f}); // from above, the cue is over the balls
}

bool ShotInputController::IsHumansTurn() const
{
    return Match().turnController->IsTurnOpen() && !Match().turnController->AIOpponentsTurn() &&
           !Match().shotProgressController->ShotIsInProgress;
}

bool ShotInputController::IsHumansMove() const
{
    return IsHumansTurn() && !Match().freeBallController->FreeBallIsActive && !_toNominate;
}

// ---- aiming ----

void ShotInputController::OnFrame()
{
    const bool isMove = IsHumansMove();
    Match().uiShotController->InviteToShoot(isMove && cueObject->IsOn());
    _aimRing->SetShown(isMove && !cueObject->IsOn());
    ShowHand();
    _aimRing->SetPosition(HelperFunctions::ZeroOutY(Match().cueBall->Owner().Position()));
    if (IsHumansTurn())
        Match().uiShotController->ToggleControlsInteractability(isMove); // not while a ball is placed or nominated
    else
        ExpectNothing();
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

/// Shows a hand that points out what to do next: place the white ball, choose a ball, or aim. For aiming, the hand
/// moves from the white ball to a ball that may be hit, until the aim is right. In the view from behind the white ball,
/// a finger can't aim. If the child stops playing there, the hand points at the button that changes the view.
void ShotInputController::ShowHand()
{
    const bool isMove = IsHumansMove();
    if (isMove && _isNewMove)
        _toAimAt = PlaceToAimAt();
    _isNewMove = !isMove;
    const FreeBallController& freeBall = *Match().freeBallController;
    const bool placesBall = freeBall.FreeBallIsActive && !Match().turnController->AIOpponentsTurn();
    const bool mustAim =
        isMove && (_aimRing->IsOn() || (_toAimAt && !RightBallAt(Match().aimLineController->Forward())));
    const bool isFromAbove = Match().viewController->ShowingTopDown();
    const bool mustPoint = (isFromAbove || HasStopped()) && (mustAim || _toNominate);
    const bool shows = !AnyFingerActs() && (placesBall || mustPoint);
    _aimHint->Owner().SetShown(shows);
    if (!shows)
        return;
    if (!isFromAbove && !placesBall)
        return _aimHint->Lead(Hand::Middle(*_eye), Hand::Middle(*_eye));
    const Point3 white = Match().cueBall->Owner().Position(), from = _toNominate.value_or(white);
    Point3 to = from;
    if (isMove)
        to = _toAimAt.value_or(_rack);
    else if (placesBall && !freeBall.UsePlacementAreaColliders)
        to = white / 2;
    _aimHint->Lead(Match().viewController->OnScreen(from), Match().viewController->OnScreen(to));
}

bool ShotInputController::MayHit(const GenericBallBehaviour& ball) const
{
    const BallType wanted = Match().uiShotController->Wanted(), type = ball.GetBallType();
    return !ball.IsCueBall() && !ball.PottedState() &&
           (wanted == BallType::OpenTable ? type != BallType::Eight : type == wanted);
}

const GenericBallBehaviour* ShotInputController::RightBallAt(Point3 way) const
{
    constexpr float Farthest = 5;
    const Object& white = Match().cueBall->Owner();
    const CastHit first = Physics3::Sphere(white.Position(), HelperFunctions::BallRadius * 0.9f, Direction(way),
                                           Farthest, {._except = &white, ._triggers = false});
    const GenericBallBehaviour* ball = first ? first._object->Get<GenericBallBehaviour>() : nullptr;
    return ball && MayHit(*ball) ? ball : nullptr;
}

/// The nearest ball that the player may hit: its middle, or a part that other balls leave free. A child's finger isn't
/// exact, so there is some room for error.
std::optional<Point3> ShotInputController::PlaceToAimAt() const
{
    constexpr float Slip = 0.25f; // of a ball's radius
    const Point3 white = Match().cueBall->Owner().Position();
    std::optional<Point3> best;
    for (const Ref<GenericBallBehaviour>& ball : Match().shotProgressController->Balls) {
        const Point3 place = ball->Owner().Position(), way = HelperFunctions::ZeroOutY(place - white);
        if (!MayHit(*ball) || (best && Length(way) > Distance(white, *best)))
            continue;
        const Point3 across = Point3{way._z, 0, -way._x} * (HelperFunctions::BallRadius / Length(way));
        const auto isHit = [&](float aside) { return RightBallAt(way + across * aside) == ball.Get(); };
        for (const float aside : {0.f, 0.5f, -0.5f, 1.f, -1.f, 1.4f, -1.4f})
            if (isHit(aside - Slip) && isHit(aside) && isHit(aside + Slip)) {
                best = place + across * aside;
                break;
            }
    }
    return best;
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
