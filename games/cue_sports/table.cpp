#include "table.h"
#include "engine/physics/physics.h"
#include "turn_controller.h"

namespace CueSports {

bool HelperFunctions::IsInBounds(Point3 place, bool subtractBallRadius)
{
    const float x = subtractBallRadius ? TableBoundsXOffset : TableBoundsX;
    const float z = subtractBallRadius ? TableBoundsZOffset : TableBoundsZ;
    return std::abs(place._x) <= x && std::abs(place._z) <= z;
}

Point3 HelperFunctions::GetBoundsClampedPosition(float x, float z)
{
    return {Clamp(x, -TableBoundsXOffset, TableBoundsXOffset), 0, Clamp(z, -TableBoundsZOffset, TableBoundsZOffset)};
}

/// Types that follow each other, for the numbers from 1 on.
static BallType Following(BallType first, int ballId) { return BallType(int(first) + ballId - 1); }

BallType HelperFunctions::CalculateBallType(int ballId)
{
    if (ballId == 0)
        return BallType::CueBall;
    const bool isFree = TurnController::gameMode == GameMode::FreeTable;
    switch (TurnController::gameType) {
    case GameType::EightBall: return ballId == 8 ? BallType::Eight : ballId > 8 ? BallType::Stripes : BallType::Spots;
    case GameType::NineBall:
        if (isFree || (ballId >= 1 && ballId <= 9))
            return isFree ? BallType::OpenTable : Following(BallType::One, ballId);
        break;
    case GameType::Snooker:
        if (isFree || (ballId >= 1 && ballId <= 7))
            return isFree ? BallType::OpenTable : Following(BallType::Red, ballId);
        break;
    }
    LogError("Type wasn't found");
    return BallType::OpenTable;
}

bool IsFree(Point3 place)
{
    for (const CastHit& hit : Physics3::InSphere(place, HelperFunctions::BallRadius, {._triggers = false}))
        if (IsNamed(*hit._object, "Ball"))
            return false;
    return true;
}

bool IsNamed(const Object& object, std::string_view beginning)
{
    return object.NameText().starts_with(beginning) ||
           (object.Parent() && object.Parent()->NameText().starts_with(beginning));
}

}
