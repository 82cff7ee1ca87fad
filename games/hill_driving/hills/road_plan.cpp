#include "games/hill_driving/hills/road_plan.h"
#include <algorithm>
#include <cmath>

namespace hill_driving {

COMPONENT(RoadPlan);

float RoadPlan::HeightAt(float x) const
{
    const int last = int(_heights.size()) - 1;
    const float place = std::clamp((x - _begin) / _step, 0.0f, float(last));
    const int i = int(place);
    const auto height = [&](int k) { return _heights.at(std::clamp(k, 0, last)); };
    const float a = height(i - 1), b = height(i), c = height(i + 1), d = height(i + 2), t = place - float(i);
    return b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
}

}
