#pragma once
#include "engine/scene/space.h"
#include "kinds.h"

namespace CueSports {

/// The table lies around the origin, its length along x. Metres; a ball at rest has its middle at height 0.
namespace HelperFunctions {

inline constexpr float BallRadius = 0.036f; // a quarter more than a real one, to be seen on a phone
inline constexpr float TableBoundsX = 1.11f, TableBoundsZ = 0.58f;
inline constexpr float TableBoundsXOffset = TableBoundsX - BallRadius, TableBoundsZOffset = TableBoundsZ - BallRadius;

constexpr Point3 ZeroOutY(Point3 place) { return {place._x, 0, place._z}; }
inline bool IsBallMoving(Point3 velocity) { return Length(velocity) >= 0.01f; }

/// Is a place on the playing area, for a whole ball or for its middle?
bool IsInBounds(Point3 place, bool subtractBallRadius);
Point3 GetBoundsClampedPosition(float x, float z);
Point3 GetRandomTablePosition();

}

/// Is there room for one more ball?
bool IsFree(Point3 place);

/// Objects of the table are known by how their names begin, or that of the object around them.
bool IsNamed(const Object& object, std::string_view beginning);

}
