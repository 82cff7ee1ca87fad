#pragma once
#include "engine/core.h"

namespace tracing {

/// What a finger can be over. Its object's tag tells what it is: "TracingPoint", "Letter" or "Background".
class TracingArea final : public Component {
public:
    /// The one with the least depth among those that show at this place of the screen; there may be none.
    static Object* At(Point screen);

private:
    bool Holds(Point own) const;

    std::vector<std::vector<Point>> _lines; // it is a band along these; without any, its object's rectangle
    float _radius = 0;                      // half the band's width

    DESCRIBE(TracingArea, Component, _lines, _radius)
};

inline bool IsMarker(const Object& area) { return area.Tag().Text() == "TracingPoint"; }
inline bool IsBackground(const Object& area) { return area.Tag().Text() == "Background"; }
inline bool IsPaper(const Object& area) { return IsMarker(area) || area.Tag().Text() == "Letter"; }

inline Point Flat(Point3 point) { return {point._x, point._y}; }
inline Point3 Deep(Point point, float depth = 0) { return {point._x, point._y, depth}; }

}
