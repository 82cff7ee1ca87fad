#pragma once
#include "engine/core.h"

namespace hill_driving {

/// One road, as the program in games/hill_driving/roads made it: its heights, and what lies on it.
class RoadPlan final : public Component {
public:
    float HeightAt(float x) const; // smooth, and flat beyond both ends
    float Begin() const { return _begin; }
    float End() const { return _begin + _step * float(_heights.size() - 1); }

    std::vector<Point> _coins;
    std::vector<float> _cans; // the x of each can of fuel

private:
    float _begin = 0;
    float _step = 2; // between two heights
    std::vector<float> _heights;

    DESCRIBE(RoadPlan, Component, _begin, _step, _heights, _coins, _cans)
};

}
