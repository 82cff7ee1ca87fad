#pragma once
#include "engine/motion/animator.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include "templates/tracing/numbers/number_shape.h"
#include "templates/tracing/toolkit/tracing_letters_tutorial.h"
#include <algorithm>

namespace tracing {

/// Where the hand of a part goes.
inline std::vector<Point> WayOf(const Object& item, size_t part)
{
    const Object& way = *HandsOf(item)._HandTut[part]->Owner().Parent()->Find("Way");
    std::vector<Point> points;
    for (size_t i = 0; i < way.ChildCount(); ++i)
        points.push_back(Hand::Middle(way.Child(i)));
    points.erase(std::unique(points.begin(), points.end()), points.end());
    return points;
}

/// A numeral's strokes as its hand shows them.
inline std::vector<std::vector<Point>> WaysOf(NumberShape& shape)
{
    Animator& animator = *shape.Get<Animator>();
    std::vector<std::vector<Point>> ways;
    SteppedClock::Wait(0.3);
    for (size_t n = 1; n <= shape.paths.size(); ++n) {
        animator.Play(Name(shape.GetTitle() + "-" + std::to_string(n) + "-" + std::to_string(n + 1)));
        std::vector<Point>& way = ways.emplace_back();
        for (SteppedClock::Wait(0.1); animator.StatePasses() < 1; SteppedClock::Wait(0.1))
            if (const Point at = Hand::Middle(*shape.Find("TracingHand")); way.empty() || Distance(at, way.back()) > 12)
                way.push_back(at);
    }
    return ways;
}

}
