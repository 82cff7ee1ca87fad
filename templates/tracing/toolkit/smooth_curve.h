#pragma once
#include "engine/core.h"

namespace tracing {

struct SmoothCurve {
    /// The one Bezier curve that has all these points as its controls, with `smoothness` times as many points.
    static std::vector<Point3> MakeSmoothCurve(const std::vector<Point3>& arrayToCurve, float smoothness);
};

}
