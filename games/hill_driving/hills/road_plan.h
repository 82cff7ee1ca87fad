#pragma once
#include "engine/core.h"

namespace hill_driving {

/// The data of one road: its heights, and the places of its coins and cans of fuel. The program in
/// games/hill_driving/roads makes this data.
class RoadPlan final : public Component {
public:
    float HeightAt(float x) const; // the road's height at this x, as a smooth curve; beyond both ends, the road is flat
    float Begin() const { return _begin; }
    float End() const { return _begin + _step * float(_heights.size() - 1); }

    std::vector<Point> _coins;
    std::vector<float> _cans; // the x of each can of fuel

private:
    float _begin = 0;
    float _step = 2; // the distance from one height in _heights to the next
    std::vector<float> _heights;

    DESCRIBE(RoadPlan, Component, _begin, _step, _heights, _coins, _cans)
};

}
