#include "ai_opponent.h"
#include "core/extensions/collections.h"
#include "engine/storage/json.h"
#include "games/cue_sports/match/free_ball_controller.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/shot_input_controller.h"
#include "games/cue_sports/match/shot_progress_controller.h"
#include "games/cue_sports/match/turn_controller.h"
#include "games/cue_sports/match/ui_shot_controller.h"
#include "games/cue_sports/table/table.h"
#include <algorithm>

namespace CueSports {

COMPONENT(AIOpponent);

using namespace HelperFunctions;

static bool IsSnooker() { return TurnController::gameType == GameType::Snooker; }
static float EitherWay(float distance) { return Random::Chance(0.5f) ? -distance : distance; }

void AIOpponent::OnStart()
{
    const AIAimSettings& settings = *aimSettings;
    powerCharacteristicsPotting = Random::Number(settings.MaxPowerRangeScalerAggressiveCueBallToPocket,
                                                 settings.MaxPowerRangeScalerCalmCueBallToPocket);
    powerCharacteristicsNoPot = Random::Number(settings.MaxPowerRangeScalerAggressiveCueBallToObjectBall,
                                               settings.MaxPowerRangeScalerCalmCueBallToObjectBall);
    _face = settings._face;
    if (TurnController::gameMode == GameMode::PlayerVSAI) // two computers aim well, so that their match ends sooner
        _unsteadiness = settings._unsteadiness;
}

// ---- looking ----

AIOpponent::Balls AIOpponent::NearestFirst(Function<bool(const GenericBallBehaviour&)> isWanted) const
{
    Balls balls;
    for (const Ref<GenericBallBehaviour>& ball : Match().shotProgressController->Balls)
        if (!ball->IsCueBall() && !ball->PottedState() && isWanted(*ball))
            balls.push_back({ball->BallId(), ZeroOutY(ball->Owner().Position())});
    const Point3 cueBall = Match().cueBall->Owner().Position();
    std::ranges::stable_sort(balls, {}, [cueBall](const auto& ball) { return Distance(cueBall, ball._place); });
    return balls;
}

AIOpponent::Balls AIOpponent::GetMyTypeBallsBasedOnDistanceList() const
{
    return NearestFirst([this](const GenericBallBehaviour& ball) {
        return myType == BallType::OpenTable ? ball.GetBallType() != BallType::Eight : ball.GetBallType() == myType;
    });
}

PotSearch AIOpponent::Look() const
{
    PotSearch table;
    table._cueBall = ZeroOutY(Match().cueBall->Owner().Position());
    table._balls = NearestFirst([](const GenericBallBehaviour&) { return true; });
    for (const Ref<AIPocketAimGuide>& guide : aimSettings->_guides)
        table._guides.push_back(guide->Seen());
    table._steps = aimSettings->AimFineMovementCount;
    table._degreesInAStep = aimSettings->RotationAmountPerIteration;
    return table;
}

bool AIOpponent::PottableBallAvailable() const
{
    return !Look().GetPotentialPots(GetMyTypeBallsBasedOnDistanceList()).empty();
}

int AIOpponent::NominateColourBallID() const
{
    const Balls colours = NearestFirst([](const GenericBallBehaviour& ball) { return ball.BallId() >= 2; });
    if (colours.empty()) {
        LogError("NominateColourBallID No random colour was found");
        return -1;
    }
    const Pots pots = Look().GetPotentialPots(colours);
    return pots.empty() ? GetRandom(colours)._id : aimSettings->PotStyleFilter->GetShot(pots).BallID;
}

// ---- a turn ----

void AIOpponent::OnTurn()
{
    if (Match().freeBallController->FreeBallIsActive)
        Start(PlaceFreeBall());
    else
        TakeShot();
}

Point3 AIOpponent::FirstPlaceToTry() const
{
    if (IsSnooker())
        return {0.615f, 0, EitherWay(0.115f)}; // in the D, the half circle in which the white ball must be placed
    const Balls own = GetMyTypeBallsBasedOnDistanceList();
    return own.empty() ? Point3{} : GetRandom(own)._place;
}

static Point3 StepAside()
{
    if (IsSnooker())
        return {0, 0, EitherWay(0.01f)};
    const float distance = EitherWay(Random::Number(0.25f, 0.5f));
    return Random::Chance(0.5f) ? Point3{distance, 0, 0} : Point3{0, 0, distance};
}

Routine AIOpponent::PlaceFreeBall()
{
    const Point3 first = FirstPlaceToTry();
    Point3 place = GetBoundsClampedPosition(first._x, first._z); // a ball in the opening of a pocket is out of bounds
    for (;;) {
        Match().freeBallController->PositionBallGuide(place);
        co_await PhysicsStep();
        if (Match().freeBallController->TryPlaceBall())
            break;
        if (const Point3 next = place + StepAside(); IsInBounds(next, true))
            place = next;
    }
    co_await Seconds(1);
    TakeShot();
}

void AIOpponent::TakeShot()
{
    const Balls own = GetMyTypeBallsBasedOnDistanceList();
    if (own.empty())
        LogError("None of AI type balls were found: " + std::string(EnumName(myType)));
    const PotSearch table = Look();
    if (const Pots pots = table.GetPotentialPots(own); !pots.empty()) {
        const PotPosition pot = aimSettings->PotStyleFilter->GetShot(pots);
        SetShotPower(pot.ShotPowerPosition, powerCharacteristicsPotting);
        return ShootAt(pot.LookAtPosition);
    }
    for (const PotSearch::Ball& ball : own)
        if (const auto aim = table.TryHitting(ball)) {
            SetShotPower(ball._place, powerCharacteristicsNoPot);
            return ShootAt(*aim);
        }
    ShootAt(GetRandomTablePosition());
}

void AIOpponent::SetShotPower(Point3 toPosition, float fullPowerDistance) const
{
    const float distance = Distance(Match().cueBall->Owner().Position(), toPosition);
    const float least = aimSettings->MinPowerRange;
    Match().uiShotController->SetNormalizedPowerSliderValue(
        Clamp((distance - least) / (fullPowerDistance - least), 0, 1));
}

void AIOpponent::ShootAt(Point3 place) const
{
    const Point3 from = ZeroOutY(Match().cueBall->Owner().Position());
    const Turn slip = TurnAround({0, 1, 0}, Random::Number(-1, 1) * _unsteadiness);
    Match().shotInputController->AiLookAndShoot(from + slip * Direction(place - from));
}

}
