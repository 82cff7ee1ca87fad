#include "respot_controller.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/table/sound_controller.h"
#include "games/cue_sports/table/table.h"
#include <algorithm>

namespace CueSports {

COMPONENT(RespotPoint);
COMPONENT(RespotController);
COMPONENT(RetakeController);

static void PutBack(GenericBallBehaviour& ball, Point3 place)
{
    ball.Owner().SetPosition(place);
    ball.OnPostReplace(true);
}

void RespotController::StartReplace(Balls balls)
{
    if (!balls.empty())
        Match().soundController->PlayBallPlacedOnTable();
    Start(Replace(std::move(balls)));
}

Routine RespotController::Replace(Balls balls)
{
    co_await PhysicsStep();
    Balls others;
    for (size_t i = balls.size(); i-- > 0;) {
        const RespotPoint* own = OwnPoint(*balls[i]);
        if (own && IsFree(own->Owner().Position()))
            PutBack(*balls[i], own->Owner().Position());
        else
            others.push_back(balls[i]);
    }
    // The most valuable first
    std::stable_sort(others.begin(), others.end(),
                     [](const auto& a, const auto& b) { return a->BallId() > b->BallId(); });
    for (const Ref<GenericBallBehaviour>& ball : others)
        PutBack(*ball, PlaceNear(*ball));
    OnRespotComplete.Raise();
}

const RespotPoint* RespotController::OwnPoint(const GenericBallBehaviour& ball) const
{
    for (const Ref<RespotPoint>& point : respotPoints)
        if (point->ballID == ball.BallId())
            return point.Get();
    return nullptr;
}

/// Finds a place for a ball whose own place is taken: if possible, the marked place of another ball. Otherwise, the
/// search goes from the ball's own place towards lower x until there is enough room. At the cushion, the search turns
/// round.
Point3 RespotController::PlaceNear(const GenericBallBehaviour& ball) const
{
    const RespotPoint* best = nullptr;
    for (const Ref<RespotPoint>& point : respotPoints)
        if ((!best || point->placementPriority < best->placementPriority) && IsFree(point->Owner().Position()))
            best = point.Get();
    if (best)
        return best->Owner().Position();
    const RespotPoint* own = OwnPoint(ball);
    Point3 place = own ? own->Owner().Position() : Point3{};
    for (float step = -0.005f; !IsFree(place); place._x += step)
        if (place._x < -HelperFunctions::TableBoundsXOffset)
            step = 0.005f;
    return place;
}

void RetakeController::RecordPositions(const Balls& balls)
{
    recordedPositions.clear();
    for (const Ref<GenericBallBehaviour>& ball : balls)
        recordedPositions.emplace_back(ball, ball->Owner().Position());
}

void RetakeController::ReplaceBalls(const Balls& balls)
{
    for (const Ref<GenericBallBehaviour>& ball : balls)
        ball->ToggleAllBallColliders(false);
    for (const auto& [ball, place] : recordedPositions)
        if (std::find(balls.begin(), balls.end(), ball) != balls.end())
            PutBack(*ball, place);
}

}
