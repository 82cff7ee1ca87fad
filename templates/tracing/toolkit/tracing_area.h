#pragma once
#include "engine/core.h"
#include <cmath>
#include <optional>

namespace tracing {

/// What a finger can be over. Its object's tag tells what it is: "TracingPoint", "Letter" or "Background". On a phone
/// it is larger, as the finger is.
class TracingArea final : public Component {
public:
    /// The one with the least depth among those that show at this place of the screen, and of these the nearest; there
    /// may be none.
    static Object* At(Point screen);
    bool Has(Point screen) const; // perhaps also others have this place, and are nearer

private:
    std::optional<float> DistanceFrom(Point own) const; // none: outside

    std::vector<std::vector<Point>> _lines; // it is a band along these; without any, its object's rectangle
    float _radius = 0;                      // half the band's width
    float _room = INFINITY;                 // the largest radius on a phone

    DESCRIBE(TracingArea, Component, _lines, _radius, _room)
};

inline bool IsMarker(const Object& area) { return area.Tag().Text() == "TracingPoint"; }
inline bool IsBackground(const Object& area) { return area.Tag().Text() == "Background"; }
inline bool IsPaper(const Object& area) { return IsMarker(area) || area.Tag().Text() == "Letter"; }

float DistanceToPiece(Point point, Point from, Point to);
inline Point Flat(Point3 point) { return {point._x, point._y}; }
inline Point3 Deep(Point point, float depth = 0) { return {point._x, point._y, depth}; }

}
