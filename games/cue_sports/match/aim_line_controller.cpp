#include "aim_line_controller.h"
#include "engine/draw/line.h"
#include "engine/physics/physics.h"
#include "games/cue_sports/table/table.h"
#include "generic_ball_behaviour.h"
#include <cmath>

namespace CueSports {

COMPONENT(AimLineController);

Point3 AimLineController::Forward() const { return Owner().WorldRotation() * Point3{0, 0, 1}; }
Point3 AimLineController::Right() const { return Owner().WorldRotation() * Point3{1, 0, 0}; }

void AimLineController::OnStart()
{
    Every(0.025f, [this] {
        constexpr float DashAndGap = 0.05f;
        _dashesMoved = std::fmod(_dashesMoved + 0.002f, DashAndGap);
        if (lineRenderer->IsShown())
            ShowLine();
    });
}

void AimLineController::LookAt(Point3 place)
{
    Owner().SetPosition(Match().cueBall->Owner().Position());
    const Point3 way = HelperFunctions::ZeroOutY(place - Owner().Position());
    if (Length(way) > HelperFunctions::BallRadius) // else the finger is on the ball itself
        Owner().SetRotation(TurnTo(way));
}

void AimLineController::TurnBy(float degrees)
{
    Owner().SetPosition(Match().cueBall->Owner().Position());
    Owner().SetAngles({0, Owner().Angles()._y + degrees, 0});
}

void AimLineController::MakeAimLine()
{
    _from = HelperFunctions::ZeroOutY(Owner().Position());
    const CastHit hit = Physics3::Ray(_from, Forward(), 5, {._except = &Match().cueBall->Owner()});
    if (!hit)
        return;
    _to = HelperFunctions::ZeroOutY(hit._point);
    const bool meetsBall = IsNamed(*hit._object, "Ball");
    aimBallObject->SetShown(meetsBall);
    lineRendererBallToMat->SetShown(meetsBall);
    if (meetsBall)
        ShowGuide(*hit._object, _to);
    lineRenderer->Show();
    ShowLine();
}

void AimLineController::ShowLine()
{
    const Point3 way = Direction(_to - _from);
    const float start = HelperFunctions::BallRadius + _dashesMoved;
    lineRenderer->SetPoints(Distance(_from, _to) > start ? std::vector{_from + way * start, _to} : std::vector{_to});
}

void AimLineController::ShowGuide(const Object& ball, Point3 hit)
{
    aimBallObject->SetWorldPosition(hit);
    const Point3 middle = HelperFunctions::ZeroOutY(ball.Position());
    const Point3 way = Direction(middle - hit);
    float length = 0.25f;
    while (length > 0 && !HelperFunctions::IsInBounds(middle + way * length, false))
        length -= 0.01f;
    lineRendererBallToMat->SetPoints({middle, middle + way * length});
}

void AimLineController::DeactivateLine()
{
    aimBallObject->Hide();
    lineRenderer->Hide();
    lineRendererBallToMat->Hide();
}

}
