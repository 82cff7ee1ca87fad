#pragma once
#include "engine/core.h"
#include <cmath>
#include <optional>

namespace tracing {

/// An area of the page that notices a finger on it. The tag of its object tells what it is: "TracingPoint", "Letter" or
/// "Background". On a phone the area is larger, because a finger covers more of the small page.
class TracingArea final : public Component {
public:
    enum class Finger { Passes, BeginsOrEnds };

    /// The visible area at this place of the screen. If there are several, the one with the least depth; if several
    /// have the same depth, the nearest. Null if there is none.
    static Object* At(Point screen, Finger finger = Finger::Passes);
    /// The lines of the letter, on the screen; empty if there is only paper.
    static std::vector<std::vector<Point>> LinesToTrace();
    bool Has(Point screen) const; // true if a finger that begins or ends there is on this area, even behind another

private:
    std::optional<float> DistanceFrom(Point screen, Finger finger) const; // empty if outside the area

    std::vector<std::vector<Point>> _lines; // the area is a band along these; if empty, the object's rectangle
    float _radius = 0;                      // half the band's width
    float _room = INFINITY;                 // the most to which the radius grows on a phone, while a finger only passes

    DESCRIBE(TracingArea, Component, _lines, _radius, _room)
};

inline bool IsMarker(const Object& area) { return area.Tag().Text() == "TracingPoint"; }
inline bool IsBackground(const Object& area) { return area.Tag().Text() == "Background"; }
inline bool IsPaper(const Object& area) { return IsMarker(area) || area.Tag().Text() == "Letter"; }

float DistanceToPiece(Point point, Point from, Point to);
float DistanceToLine(Point point, const std::vector<Point>& line);
inline Point Flat(Point3 point) { return {point._x, point._y}; }
inline Point3 Deep(Point point, float depth = 0) { return {point._x, point._y, depth}; }

}
