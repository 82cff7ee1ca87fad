#pragma once
#include "engine/core.h"
#include <cmath>
#include <optional>

namespace tracing {

/// An area of the page that a finger can touch. The tag of its object tells what the area is: "TracingPoint" (a marker
/// on the way of a stroke), "Letter" or "Background". On a phone the area is larger, because a finger covers more of
/// the small page.
class TracingArea final : public Component {
public:
    enum class Finger { Passes, BeginsOrEnds };

    /// Returns the object of the visible area at this place of the screen, or null if there is none. Where areas
    /// overlap, the area with the smallest depth counts. If their depths are the same, the area whose middle is nearest
    /// to this place counts.
    static Object* At(Point screen, Finger finger = Finger::Passes);
    /// Returns the lines of the letter that the child has to trace, as points on the screen. Returns no lines if the
    /// page has nothing to trace.
    static std::vector<std::vector<Point>> LinesToTrace();
    /// Pass the place where a finger begins or ends a line. Returns true if this place is inside the area, even if
    /// another area lies in front.
    bool Has(Point screen) const;

private:
    std::optional<float> DistanceFrom(Point screen, Finger finger) const; // unset if the place is outside the area

    /// The area is a band along these lines. If there are none, the area is the object's rectangle.
    std::vector<std::vector<Point>> _lines;
    float _radius = 0; // half the band's width
    /// The largest radius to which the area may grow on a phone. Without this limit, a finger that draws a line nearby
    /// could touch the area by mistake. The limit doesn't apply where a finger begins or ends a line, because small
    /// children often miss these places.
    float _room = INFINITY;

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
