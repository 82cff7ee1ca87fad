#pragma once
#include "engine/draw/graphic.h"
#include "engine/scene/needed.h"
#include "games/hill_driving/hills/road_plan.h"
#include <map>

namespace hill_driving {

/// A stretch of road: earth with stones in it, and a strip of grass, sand or snow on top.
class RoadPiece final : public Graphic {
public:
    void SetLine(std::vector<Point> line);
    void Draw(Painter& painter) override;

private:
    std::vector<Point> _line; // relative to the object, from left to right
    Colour _earth, _deepEarth, _top, _topLight, _stones;
    float _topWidth = 0.8f;

    DESCRIBE(RoadPiece, Graphic, _earth, _deepEarth, _top, _topLight, _stones, _topWidth)
};

/// The ground of one road. Only the part around the car exists.
class Road final : public Component {
public:
    const RoadPlan& Plan() const { return *_plan; }

private:
    void OnStart() override;
    void OnFrame() override;
    void BuildAround(float x);
    Object& Build(int number);
    void Decorate(Object& piece, int number);
    Object& Place(const Object& thing, float x);

    Ref<RoadPlan> _plan;
    Needed<Object> _piece;             // copied for each stretch; named "Terrain Level …"
    std::vector<Ref<Object>> _scenery; // trees and the like, placed by chance
    float _sceneryApart = 9;           // on average
    Needed<Object> _flag, _finish;     // at the checkpoints, and at the last one
    std::map<int, Ref<Object>> _built; // by number; number 0 begins at x = 0

    DESCRIBE(Road, Component, _plan, _piece, _scenery, _sceneryApart, _flag, _finish)
};

}
