#pragma once
#include "engine/core.h"
#include <optional>

namespace tracing {

/// Tells a scribble from a child's line. What it traces a finger may follow to and fro, and colour in, as often as it
/// likes, and run past the end as far; who goes across, or comes back from elsewhere, again and again, scribbles.
class Straying {
public:
    using Lines = std::vector<std::vector<Point>>; // on the screen; one of a single point is a dot

    void Begin(Point finger, Lines lines);
    void Follow(Point finger);
    bool IsScribble() const;

private:
    Lines _lines;
    Point _finger;
    std::optional<float> _distance; // from them; none: it hasn't met any yet
    float _strayed = 0;
};

}
