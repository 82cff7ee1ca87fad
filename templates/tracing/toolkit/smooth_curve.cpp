#include "templates/tracing/toolkit/smooth_curve.h"
#include <algorithm>
#include <cmath>

namespace tracing {

/// Returns a point of the Bezier curve with these control points: the curve's start if `t` is 0, its end if `t` is 1.
/// Adds up only the control points whose weight matters here. The usual method, repeated interpolation, would stall a
/// frame for a long stroke.
static Point3 BezierAt(const std::vector<Point3>& controls, float t)
{
    constexpr float Negligible = 1e-7f;
    if (t <= 0 || t >= 1)
        return t <= 0 ? controls.at(0) : controls.at(controls.size() - 1);
    const size_t degree = controls.size() - 1, heaviest = size_t(t * float(degree));
    const float odds = t / (1 - t);
    Point3 sum = controls[heaviest];
    float total = 1, weight = 1;
    for (size_t k = heaviest + 1; k <= degree && weight > Negligible; ++k) {
        weight *= odds * float(degree - k + 1) / float(k);
        sum += controls[k] * weight;
        total += weight;
    }
    weight = 1;
    for (size_t k = heaviest; k > 0 && weight > Negligible; --k) {
        weight *= float(k) / (odds * float(degree - k + 1));
        sum += controls[k - 1] * weight;
        total += weight;
    }
    return sum / total;
}

std::vector<Point3> SmoothCurve::MakeSmoothCurve(const std::vector<Point3>& arrayToCurve, float smoothness)
{
    std::vector<Point3> curve(arrayToCurve.size() * size_t(std::lround(std::max(smoothness, 1.f))));
    for (size_t i = 0; i < curve.size(); ++i)
        curve[i] = BezierAt(arrayToCurve, i == 0 ? 0 : float(i) / float(curve.size() - 1));
    return curve;
}

}
