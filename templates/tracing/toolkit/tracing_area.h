#pragma once
#include "engine/core.h"
#include <cmath>
#include <optional>

namespace tracing {

/// What a finger can be over. Its object's tag tells what it is: "TracingPoint", "Letter" or "Background". On a phone
/// it is larger, as the finger is.
class TracingArea final : public Component {
public:
    enum class Finger { Passes, BeginsOrEnds };

    /// The one with the least depth among those that show at this place of the screen, and of these the nearest; there
    /// may be none.
    static Object* At(Point screen, Finger finger = Finger::Passes);
    /// The letter's, on the screen; none on mere paper.
    static std::vector<std::vector<Point>> LinesToTrace();
    bool Has(Point screen) const; // where a finger begins or ends; perhaps also others have it, and are nearer

private:
    std::optional<float> DistanceFrom(Point screen, Finger finger) const; // none: outside

    std::vector<std::vector<Point>> _lines; // it is a band along these; without any, its object's rectangle
    float _radius = 0;                      // half the band's width
    float _room = INFINITY;                 // on a phone, the largest radius for a finger that passes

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
