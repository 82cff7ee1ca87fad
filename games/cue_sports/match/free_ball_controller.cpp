#include "free_ball_controller.h"
#include "engine/draw/solid.h"
#include "engine/ui/input.h"
#include "games/cue_sports/table/sound_controller.h"
#include "games/cue_sports/table/table.h"
#include "generic_ball_behaviour.h"
#include "shot_progress_controller.h"
#include "turn_controller.h"
#include "view_controller.h"

namespace CueSports {

COMPONENT(FreeBallController);

void FreeBallController::ActivateFreeBall()
{
    FreeBallIsActive = true;
    GenericBallBehaviour& ball = *Match().cueBall;
    ball.Hold(true);
    ActivateBallAimGuideColliders(false);
    Point3 place = ball.Owner().Position();
    if (!HelperFunctions::IsInBounds(place, true)) // the ball comes out of a pocket
        for (place = _home; !IsFree(place) && place._x < 1;)
            place._x += HelperFunctions::BallRadius;
    ball.Owner().SetPosition(place);
    PositionBallGuide(place);
    Show();
    if (UsePlacementAreaColliders && placementArea)
        placementArea->Show();
    Tint(IsAllowed(place));
}

void FreeBallController::PositionBallGuide(Point3 position)
{
    Owner().SetPosition(HelperFunctions::ZeroOutY(position));
}

bool FreeBallController::IsAllowed(Point3 place) const
{
    return IsFree(place) && (!UsePlacementAreaColliders || !placementArea || IsInArea(place));
}

bool FreeBallController::IsInArea(Point3 place) const
{
    const Point3 way = HelperFunctions::ZeroOutY(place - placementArea->WorldPosition());
    return way._x >= 0 && Length(way) <= _areaRadius;
}

void FreeBallController::Tint(bool isAllowed)
{
    Match().cueBall->Get<Solid>()->SetColour(isAllowed ? _allowed : _notAllowed);
}

void FreeBallController::ActivateBallAimGuideColliders(bool activate)
{
    for (const Ref<GenericBallBehaviour>& ball : Match().shotProgressController->Balls)
        ball->ActivateAimGuideCollider(activate);
}

/// The ball follows the finger. Where there is no room it stays behind, in another colour.
void FreeBallController::OnFrame()
{
    const PointerState& finger = Input::Pointer();
    if (!FreeBallIsActive || Match().turnController->AIOpponentsTurn() || Input::IsOverUi())
        return;
    if (finger._isDown) {
        const Point3 place = Match().viewController->OnTable(finger._position);
        PositionBallGuide(HelperFunctions::GetBoundsClampedPosition(place._x, place._z));
        const bool isAllowed = IsAllowed(Owner().Position());
        Tint(isAllowed);
        if (isAllowed)
            Match().cueBall->Owner().SetPosition(Owner().Position());
    } else if (finger._wentUp)
        TryPlaceBall();
}

bool FreeBallController::TryPlaceBall()
{
    const Point3 place = Owner().Position();
    if (Match().shotProgressController->ShotIsInProgress || !HelperFunctions::IsInBounds(place, true) ||
        !IsAllowed(place))
        return false;
    DeActivateFreeBall();
    return true;
}

void FreeBallController::DeActivateFreeBall()
{
    GenericBallBehaviour& ball = *Match().cueBall;
    ball.Owner().SetPosition(Owner().Position());
    ball.Hold(false);
    FreeBallIsActive = false;
    ActivateBallAimGuideColliders(true);
    Tint(true);
    Match().soundController->PlayBallPlacedOnTable();
    Hide();
    if (placementArea)
        placementArea->Hide();
    OnFreeBallPlaced.Raise();
}

}
