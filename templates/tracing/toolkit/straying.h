#pragma once
#include "engine/core.h"
#include <optional>

namespace tracing {

/// Tells a scribble from a traced line. The finger may follow the line to and fro, colour it in, and run on past its
/// end, as often and as far as it likes. Crossing the line again and again, or coming back to it from elsewhere, is a
/// scribble.
class Straying {
public:
    using Lines = std::vector<std::vector<Point>>; // on the screen; a line of a single point is a dot

    void Begin(Point finger, Lines lines);
    void Follow(Point finger);
    bool IsScribble() const;

private:
    Lines _lines;
    Point _finger;
    std::optional<float> _distance; // from the lines; empty until the finger has met one
    float _strayed = 0;
};

}
