#include "templates/tracing/toolkit/tracing_area.h"
#include <algorithm>

namespace tracing {

COMPONENT(TracingArea);

static float DistanceToPiece(Point point, Point from, Point to)
{
    const Point along = to - from;
    const float part = Dot(point - from, along) / std::max(Dot(along, along), 1e-6f);
    return Distance(point, Lerp(from, to, Clamp(part, 0, 1)));
}

bool TracingArea::Holds(Point own) const
{
    if (_lines.empty())
        return Contains(Owner().LocalRect(), own);
    for (const std::vector<Point>& line : _lines)
        for (size_t i = 0; i < line.size(); ++i)
            if (DistanceToPiece(own, line[i], line[std::min(i + 1, line.size() - 1)]) <= _radius)
                return true;
    return false;
}

Object* TracingArea::At(Point screen)
{
    Object* nearest = nullptr;
    for (TracingArea& area : All<TracingArea>()) {
        Object& object = area.Owner();
        const bool isNearer = !nearest || object.WorldPosition()._z < nearest->WorldPosition()._z;
        if (isNearer && area.Holds(Flat(object.ToLocal(Deep(screen)))))
            nearest = &object;
    }
    return nearest;
}

}
