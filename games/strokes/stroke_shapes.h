#pragma once
#include "engine/core.h"
#include <vector>

namespace strokes {

using Points = std::vector<Point>;

/// How closely the colliders of a stroke follow its line.
enum class ColliderMode {
    Box_Low,    // an upright box for each segment
    Box_Medium, // squares along each segment
    Devide8,    // bars between every eighth point
    Devide4,
    Devide2,
    FullMesh // a bar for each segment
};
DESCRIBE_ENUM(ColliderMode, Box_Low, Box_Medium, Devide8, Devide4, Devide2, FullMesh)

float LengthOf(const Points& stroke);
Point MiddleOf(const Points& stroke, int samplesInAUnit);
int ClosestIndex(const Points& stroke, Point place); // -1 if it has no points

/// Splits a stroke into convex pieces. Unlike a single outline, they also work for a stroke that crosses itself.
std::vector<Points> PiecesOf(const Points& stroke, float width, ColliderMode mode);

/// The corners to the left and to the right of each point, in pairs.
Points OutlineOf(const Points& stroke, float width);

}
