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
    constexpr float Coloured = 140; // units from the middle of a line; nearer than that, a child colours the line in
    if (_distance && std::max(distance, *_distance) > Coloured)
        _strayed += way - std::max(distance - *_distance, 0.f);
    if (_distance || distance < Coloured)
        _distance = distance;
}

bool Straying::IsScribble() const
{
    constexpr float Most = 240; // units, on a phone as on a tablet
    return _strayed > Most;
}

}
