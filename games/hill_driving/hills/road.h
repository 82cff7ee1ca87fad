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
    Needed<Object> _piece;             // copied for each stretch of road
    std::vector<Ref<Object>> _scenery; // trees and other things, placed at random
    float _sceneryApart = 9;           // the average distance between two things of _scenery
    Needed<Object> _flag, _finish;     // _flag marks each checkpoint except the last one, which _finish marks
    std::map<int, Ref<Object>> _built; // the stretches of road that exist now, by number; stretch 0 begins at x = 0

    DESCRIBE(Road, Component, _plan, _piece, _scenery, _sceneryApart, _flag, _finish)
};

}
