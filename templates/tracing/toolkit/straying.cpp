#include "templates/tracing/toolkit/straying.h"
#include "engine/ui/leeway.h"
#include "templates/tracing/toolkit/tracing_area.h"
#include <algorithm>
#include <utility>

namespace tracing {

void Straying::Begin(Point finger, Lines lines)
{
    _lines = std::move(lines);
    _finger = finger;
    _distance.reset();
    _strayed = 0;
}

void Straying::Follow(Point finger)
{
    const float way = Distance(_finger, finger);
    if (_lines.empty() || way < Leeway::Tap())
        return; // the finger only trembles
    _finger = finger;
    float distance = INFINITY;
    for (const std::vector<Point>& line : _lines)
        distance = std::min(distance, DistanceToLine(finger, line));
    // Units from the middle of a line. A finger that stays nearer than this doesn't stray: the child may be colouring
    // the line in.
    constexpr float Coloured = 140;
    if (_distance && std::max(distance, *_distance) > Coloured)
        _strayed += way - std::max(distance - *_distance, 0.f);
    if (_distance || distance < Coloured)
        _distance = distance;
}

bool Straying::IsScribble() const
{
    constexpr float Most = 240; // the finger may stray for this many units, on phones and tablets alike
    return _strayed > Most;
}

}
