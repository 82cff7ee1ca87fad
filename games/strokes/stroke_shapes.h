#pragma once
#include "engine/core.h"
#include <vector>

namespace strokes {

using Points = std::vector<Point>;

/// How closely the colliders of a stroke follow its line.
enum class ColliderMode {
    Box_Low,    // a horizontal box for each segment, even if the segment is steep
    Box_Medium, // squares along each segment
    Devide8,    // one bar for every 8 segments
    Devide4,
    Devide2,
    FullMesh // a bar for each segment
};
DESCRIBE_ENUM(ColliderMode, Box_Low, Box_Medium, Devide8, Devide4, Devide2, FullMesh)

float LengthOf(const Points& stroke);
Point MiddleOf(const Points& stroke, int samplesInAUnit);
int ClosestIndex(const Points& stroke, Point place); // returns -1 if the stroke has no points

/// Splits a stroke into convex pieces for its colliders, because the outline of the whole stroke may cross itself.
std::vector<Points> PiecesOf(const Points& stroke, float width, ColliderMode mode);

/// Returns two corners for each point of the stroke: one to its left and one to its right.
Points OutlineOf(const Points& stroke, float width);

}
