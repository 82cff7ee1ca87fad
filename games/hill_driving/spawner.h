#pragma once
#include "engine/scene/needed.h"
#include "games/hill_driving/score_item.h"

namespace hill_driving {

class RoadPlan;

/// Puts the coins or the cans of fuel on one road, always a bit ahead of the car.
class Spawner final : public Component {
private:
    void OnStart() override;
    void OnFrame() override;

    Needed<RoadPlan> _plan;
    Needed<Object> _item;
    ScoreType _type = ScoreType::Coin;
    float _above = 0;           // height above the road at which cans float
    std::vector<Point> _places; // from left to right
    size_t _next = 0;

    DESCRIBE(Spawner, Component, _plan, _item, _type, _above)
};

}
