#pragma once
#include "engine/core.h"
#include <optional>

namespace tracing {

/// Finds out whether a finger traces a line or scribbles. Near the line, the finger may move as it likes, even from
/// side to side to colour the line in. The finger may also run on past the line's end. But if the finger moves about
/// far from the line, or comes back from there, that is a scribble.
class Straying {
public:
    using Lines = std::vector<std::vector<Point>>; // on the screen; a line of a single point is a dot

    void Begin(Point finger, Lines lines);
    void Follow(Point finger);
    bool IsScribble() const;

private:
    Lines _lines;
    Point _finger;
    /// The distance from the finger to the nearest line. Unset until the finger has come near a line.
    std::optional<float> _distance;
    float _strayed = 0;
};

}
