#pragma once
#include "core/extensions/collections.h"
#include "games/adventure/base/contract.h"

namespace adventure {

float Eased(float part, float easeAmount); // easeAmount 0: an even speed

/// A way along some points, with a rest at each. It leads there and back or, if `cyclic`, round and round.
struct Route {
    std::vector<Point> localWaypoints; // relative to its start
    float speed = 1, waitTime = 0.5f, easeAmount = 0;
    bool cyclic = false;
    DESCRIBE_RECORD(Route, localWaypoints, speed, waitTime, easeAmount, cyclic)

    enum class Reached { Nothing, Waypoint, End };
    void Begin(Point start);
    void Rest() { _nextMoveTime = Time::Now() + waitTime; }
    Point Next() const; // the place for this frame
    Reached Advance();  // goes on to Next(), and tells what was reached
    /// The vector between the two waypoints that the object is between. On the way back, it still points the way out.
    Point Leg() const;

    Point _start;
    int _from = 0, _direction = 1;
    float _part = 0;
    double _nextMoveTime = 0;

private:
    Point At(int index) const { return _start + InTurn(localWaypoints, index); }
    float NextPart() const;
};

/// Moves its object along a route. Nobody can ride on it.
class SimplePathedMoving final : public Component {
public:
    void Init(float delayOnStart, std::vector<Point> localWaypoints, float speed, bool loop);
    void Play() { _manualControl = false; }

private:
    void OnStart() override { Start(Travel()); }
    Routine Travel();

    Route _route;
    bool _use = true, _manualControl = false, _loop = false;
    float _delayOnStart = 0, _playSoundWhenPlayerInRange = 8;
    Clip _soundWhenMoveNextTarget;

    DESCRIBE(SimplePathedMoving, Component, _route, _use, _manualControl, _loop, _delayOnStart,
             _playSoundWhenPlayerInRange, _soundWhenMoveNextTarget, Play)
};

class FollowObject final : public Component {
public:
    Ref<Object> target;

private:
    void OnLateFrame() override;

    DESCRIBE(FollowObject, Component, target)
};

}
