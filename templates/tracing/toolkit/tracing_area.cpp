#include "templates/tracing/toolkit/tracing_area.h"
#include "engine/scene/screen.h"
#include <algorithm>
#include <utility>

namespace tracing {

COMPONENT(TracingArea);

float DistanceToPiece(Point point, Point from, Point to)
{
    const Point along = to - from;
    const float part = Dot(point - from, along) / std::max(Dot(along, along), 1e-6f);
    return Distance(point, Lerp(from, to, Clamp(part, 0, 1)));
}

float DistanceToLine(Point point, const std::vector<Point>& line)
{
    float distance = INFINITY;
    for (size_t i = 0; i < line.size(); ++i)
        distance = std::min(distance, DistanceToPiece(point, line[i], line[std::min(i + 1, line.size() - 1)]));
    return distance;
}

std::optional<float> TracingArea::DistanceFrom(Point screen, Finger finger) const
{
    const Point own = Flat(Owner().ToLocal(Deep(screen)));
    if (_lines.empty())
        return Contains(Owner().LocalRect(), own) ? std::optional(0.f) : std::nullopt;
    float distance = INFINITY;
    for (const std::vector<Point>& line : _lines)
        distance = std::min(distance, DistanceToLine(own, line));
    const float room = finger == Finger::Passes ? _room : INFINITY;
    const float reach = std::max(_radius, std::min(_radius * Screen::FingerSize(), room));
    return distance <= reach ? std::optional(distance) : std::nullopt;
}

bool TracingArea::Has(Point screen) const { return DistanceFrom(screen, Finger::BeginsOrEnds).has_value(); }

std::vector<std::vector<Point>> TracingArea::LinesToTrace()
{
    std::vector<std::vector<Point>> lines;
    for (const TracingArea& area : All<TracingArea>())
        if (area.Owner().Tag().Text() == "Letter")
            for (std::vector<Point> line : area._lines) {
                std::ranges::transform(line, line.begin(),
                                       [&](Point own) { return Flat(area.Owner().ToWorld(Deep(own))); });
                lines.push_back(std::move(line));
            }
    return lines;
}

Object* TracingArea::At(Point screen, Finger finger)
{
    Object* nearest = nullptr;
    std::pair<float, float> least; // depth and distance
    for (TracingArea& area : All<TracingArea>()) {
        Object& object = area.Owner();
        const std::optional<float> distance = area.DistanceFrom(screen, finger);
        if (!distance)
            continue;
        const std::pair place{object.WorldPosition()._z, *distance};
        if (!nearest || place < least) {
            nearest = &object;
            least = place;
        }
    }
    return nearest;
}

}
