#include "free_ball_detector_controller.h"
#include "engine/physics/physics.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/shot_progress_controller.h"
#include "games/cue_sports/table/table.h"
#include <algorithm>

namespace CueSports {

COMPONENT(FreeBallDetectorController);

bool FreeBallDetectorController::TestForFreeBall(int ballId) const
{
    const auto& balls = Match().shotProgressController->Balls;
    return std::none_of(balls.begin(), balls.end(), [this, ballId](const auto& ball) {
        return ball->BallId() == ballId && !ball->PottedState() && !IsBlockedByColour(*ball);
    });
}

/// Looks from both sides of the ball towards the cue ball. A ball of the same number in between is no obstacle: it can
/// be hit instead.
bool FreeBallDetectorController::IsBlockedByColour(const GenericBallBehaviour& target) const
{
    const Point3 from = target.Owner().Position();
    const Point3 way = Direction(Match().cueBall->Owner().Position() - from);
    const Point3 toSide = Cross(Point3{0, 1, 0}, way) * (0.98f * HelperFunctions::BallRadius);
    const auto numberSeen = [&](Point3 eye) {
        const CastHit hit = Physics3::Ray(eye, way, 5, {._except = &target.Owner(), ._triggers = false});
        const auto ball = hit ? hit._object->Get<GenericBallBehaviour>() : nullptr;
        return ball ? ball->BallId() : -1;
    };
    const int left = numberSeen(from - toSide), right = numberSeen(from + toSide);
    return left != right || (left != target.BallId() && left != GenericBallBehaviour::CueBallId);
}

}
