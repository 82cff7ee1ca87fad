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
    const Point way = finger - _finger;
    if (_lines.empty() || Length(way) < Leeway::Tap())
        return; // it trembles
    _finger = finger;
    float distance = INFINITY, along = 0; // the nearest piece of a line
    for (const std::vector<Point>& line : _lines)
        for (size_t i = 0; i < line.size(); ++i) {
            const Point from = line[i], piece = line[std::min(i + 1, line.size() - 1)] - from;
            const float toPiece = DistanceToPiece(finger, from, from + piece);
            if (toPiece >= distance)
                continue;
            distance = toPiece;
            along = std::abs(Dot(way, piece)) / std::max(Length(piece), 1e-6f);
        }
    constexpr float Ink = 75;        // from the middle of a line to its edge, with some room: there it is coloured in
    constexpr float WinsBack = 1.1f; // who follows a line: a child wobbles all along it
    const bool isNear = distance < Leeway::Line();
    if (_distance) {
        const float coloured = std::max(distance, *_distance) < Ink ? Length(way) : 0;
        const float followed = isNear ? WinsBack * along : 0;
        _strayed = std::max(_strayed + Length(way) - std::max({coloured, followed, distance - *_distance}), 0.f);
    }
    if (_distance || isNear)
        _distance = distance;
}

bool Straying::IsScribble() const
{
    constexpr float Most = 280; // also on a phone: what a child traces is as much smaller there as its finger is larger
    return _strayed > Most;
}

}
