#pragma once
#include "engine/motion/animator.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include "templates/tracing/numbers/number_shape.h"
#include "templates/tracing/toolkit/tracing_letters_tutorial.h"
#include <algorithm>

namespace tracing {

/// Returns the points that the tutorial's hand passes when it shows how to draw this part of the item.
inline std::vector<Point> WayOf(const Object& item, size_t part)
{
    const Object& way = *HandsOf(item)._HandTut[part]->Owner().Parent()->Find("Way");
    std::vector<Point> points;
    for (size_t i = 0; i < way.ChildCount(); ++i)
        points.push_back(Hand::Middle(way.Child(i)));
    points.erase(std::unique(points.begin(), points.end()), points.end());
    return points;
}

/// Plays the animation in which a hand shows how to write this stroke of the numeral. Returns the points that the hand
/// passes.
inline std::vector<Point> WayOf(NumberShape& shape, size_t stroke)
{
    Animator& animator = *shape.Get<Animator>();
    std::vector<Point> way;
    SteppedClock::Wait(0.3);
    animator.Play(Name(shape.GetTitle() + "-" + std::to_string(stroke + 1) + "-" + std::to_string(stroke + 2)));
    for (SteppedClock::Wait(0.1); animator.StatePasses() < 1; SteppedClock::Wait(0.1))
        if (const Point at = Hand::Middle(*shape.Find("TracingHand")); way.empty() || Distance(at, way.back()) > 12)
            way.push_back(at);
    return way;
}

}
