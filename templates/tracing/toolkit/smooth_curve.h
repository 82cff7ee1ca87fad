#pragma once
#include "engine/core.h"

namespace tracing {

struct SmoothCurve {
    /// Returns points on the Bezier curve that has all the given points as its control points. There are `smoothness`
    /// times as many points in the result.
    static std::vector<Point3> MakeSmoothCurve(const std::vector<Point3>& arrayToCurve, float smoothness);
};

}
