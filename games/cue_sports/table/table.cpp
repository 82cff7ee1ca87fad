#include "table.h"
#include "engine/physics/physics.h"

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

Point3 HelperFunctions::GetRandomTablePosition()
{
    return {Random::Number(-TableBoundsX, TableBoundsX), 0, Random::Number(-TableBoundsZ, TableBoundsZ)};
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
