#pragma once
#include "engine/core.h"
#include <optional>

namespace tracing {

/// Finds out whether a finger traces a line or scribbles. The finger may follow the line back and forth, colour it in,
/// and go on past its end, as often and as far as it likes. If it crosses the line again and again, or goes elsewhere
/// and then comes back to the line, that is a scribble.
class Straying {
public:
    using Lines = std::vector<std::vector<Point>>; // on the screen; a line of a single point is a dot

    void Begin(Point finger, Lines lines);
    void Follow(Point finger);
    bool IsScribble() const;

private:
    Lines _lines;
    Point _finger;
    std::optional<float> _distance; // how far the finger is from the lines; unset until it has met a line
    float _strayed = 0;
};

}
