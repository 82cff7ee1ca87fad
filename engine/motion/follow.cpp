#include "follow.h"
#include <algorithm>
#include <cmath>

namespace engine {

float Glide(float value, float goal, float& speed, float time, float frame, float fastest)
{
    Point3 speeds{speed, 0, 0};
    const float result = Glide(Point3{value, 0, 0}, Point3{goal, 0, 0}, speeds, time, frame, fastest)._x;
    speed = speeds._x;
    return result;
}

Point3 Glide(Point3 value, Point3 goal, Point3& speed, float time, float frame, float fastest)
{
    if (frame <= 0)
        return value;
    time = std::max(time, 0.0001f);
    // If the goal is so far away that the value would move faster than `fastest`, use a nearer goal in the same
    // direction.
    const Point3 way = goal - value;
    const float most = fastest * time;
    const Point3 target = Length(way) > most ? value + Direction(way) * most : goal;

    // A critically damped spring, solved exactly for this frame, so that it is stable at any frame time.
    const float strength = 2 / time, decay = std::exp(-strength * frame);
    const Point3 away = value - target, pull = (speed + away * strength) * frame;
    speed = (speed - pull * strength) * decay;
    const Point3 result = target + (away + pull) * decay;
    if (Dot(goal - value, result - goal) <= 0)
        return result;
    speed = {};
    return goal;
}

}
