#pragma once
#include "engine/core.h"

constexpr float Slow = 900, Hasty = 150 * 60; // speeds of a finger, in screen units per second

/// Returns the line as a child would draw it: each point is moved by 3 % of the screen's height, in changing
/// directions.
inline std::vector<Point> Wobbling(std::vector<Point> line)
{
    float angle = Random::Number(0, 360);
    for (Point& point : line)
        point += DirectionOf(angle += Random::Number(10, 50)) * 46;
    return line;
}
