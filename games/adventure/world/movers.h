#pragma once
#include "core/extensions/collections.h"
#include "games/adventure/base/contract.h"

namespace adventure {

// Returns how far a movement has come, from 0 (start) to 1 (end). `part` is the time that has passed, also from 0 to 1.
// The larger `easeAmount` is, the more gently the movement begins and ends. At 0, the speed is constant.
float Eased(float part, float easeAmount);

/// A route from point to point, with a rest at each. From the last point, the route leads back through the same points
/// or, if `cyclic` is true, straight to the first point.
struct Route {
    std::vector<Point> localWaypoints; // relative to the start of the route
    float speed = 1, waitTime = 0.5f, easeAmount = 0;
    bool cyclic = false;
    DESCRIBE_RECORD(Route, localWaypoints, speed, waitTime, easeAmount, cyclic)

    enum class Reached { Nothing, Waypoint, End };
    void Begin(Point start);
    void Rest() { _nextMoveTime = Time::Now() + waitTime; }
    Point Next() const; // the place for this frame
    Reached Advance();  // goes on to Next(), and returns what was reached there
    /// Returns the vector between the waypoint that was reached last and the next one. The vector isn't reversed on the
    /// way back, so a platform that faces in this direction doesn't turn round at the end of the route.
    Point Leg() const;

    Point _start;
    int _from = 0, _direction = 1;
    float _part = 0;
    double _nextMoveTime = 0;

private:
    Point At(int index) const { return _start + InTurn(localWaypoints, index); }
    float NextPart() const;
};

/// Moves its object along a route. It doesn't carry along a hero who stands on the object.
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
