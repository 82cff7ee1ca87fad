#pragma once
#include "engine/scene/space.h"
#include "kinds.h"

namespace CueSports {

/// All measures are metres. The middle of the table is at the origin, its length is along x, and a ball at rest has its
/// middle at height 0.
namespace HelperFunctions {

inline constexpr float BallRadius = 0.036f; // a quarter larger than real balls, which would be too small on a phone
inline constexpr float TableBoundsX = 1.11f, TableBoundsZ = 0.58f;
inline constexpr float TableBoundsXOffset = TableBoundsX - BallRadius, TableBoundsZOffset = TableBoundsZ - BallRadius;

constexpr Point3 ZeroOutY(Point3 place) { return {place._x, 0, place._z}; }
inline bool IsBallMoving(Point3 velocity) { return Length(velocity) >= 0.01f; }

/// Returns true if a place is on the playing area. If `subtractBallRadius` is true, a whole ball has to fit in there;
/// otherwise only its middle.
bool IsInBounds(Point3 place, bool subtractBallRadius);
Point3 GetBoundsClampedPosition(float x, float z);
Point3 GetRandomTablePosition();

}

/// Returns true if another ball can be put at this place.
bool IsFree(Point3 place);

/// Returns true if the name of the object, or of its parent, begins with this text. The objects of the table are
/// recognised in this way.
bool IsNamed(const Object& object, std::string_view beginning);

}
