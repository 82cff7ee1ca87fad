#include "player_of_tests.h"
#include "engine/physics/physics.h"
#include "games/cue_sports/match/aim_line_controller.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/player.h"
#include "games/cue_sports/match/shot_input_controller.h"
#include "games/cue_sports/match/shot_progress_controller.h"
#include "games/cue_sports/match/turn_controller.h"
#include "games/cue_sports/match/ui_shot_controller.h"
#include "games/cue_sports/table/table.h"

namespace CueSports {

constexpr Point3 Pockets[] = {{-1.125f, 0, 0.595f},  {0, 0, 0.62f},  {1.125f, 0, 0.595f},
                              {-1.125f, 0, -0.595f}, {0, 0, -0.62f}, {1.125f, 0, -0.595f}};

static bool IsWayFree(Point3 from, Point3 to, const Object& own, const Object& other)
{
    const float radius = HelperFunctions::BallRadius * 0.98f;
    for (const CastHit& hit : Physics3::SphereAll(from, radius, to - from, Distance(from, to), {._triggers = false}))
        if (hit._object != &own && hit._object != &other && IsNamed(*hit._object, "Ball"))
            return false;
    return true;
}

Point3 PlayerOfTests::BestAim() const
{
    const TurnController& turns = *_match.turnController;
    const BallType wanted = turns.PlayerOf(turns.PlayerOnesTurn()).myType;
    const Object& cue = _match.cueBall->Owner();
    const Point3 from = cue.Position();
    Point3 best{1, 0, 0};
    float bestValue = 0;
    for (const Ref<GenericBallBehaviour>& ball : _match.shotProgressController->Balls) {
        const BallType type = ball->GetBallType();
        if (ball->IsCueBall() || (wanted == BallType::OpenTable ? type == BallType::Eight : type != wanted))
            continue;
        const Object& object = ball->Owner();
        const Point3 at = object.Position();
        if (bestValue == 0 && IsWayFree(from, at, cue, object))
            best = at;
        for (const Point3 pocket : Pockets) {
            const Point3 way = Direction(pocket - at);
            const Point3 touch = at - way * (2 * HelperFunctions::BallRadius);
            const float fullness = Dot(Direction(touch - from), way);
            const float value = fullness * fullness / (0.3f + Distance(at, pocket)) / (0.5f + Distance(from, touch));
            if (fullness < 0.2f || value < bestValue || !IsWayFree(from, touch, cue, object) ||
                !IsWayFree(at, pocket, object, cue))
                continue;
            bestValue = value;
            best = touch;
        }
    }
    return best;
}

void PlayerOfTests::AimAndShoot(float power) const { Shoot(BestAim(), power); }

void PlayerOfTests::Shoot(Point3 at, float power) const
{
    _match.aimLineController->LookAt(at);
    _match.shotInputController->ActivateLine();
    _match.uiShotController->SetNormalizedPowerSliderValue(power);
    _match.shotInputController->ShootSequence();
}

}
