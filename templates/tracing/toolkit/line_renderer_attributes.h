#pragma once
#include "engine/core.h"

namespace engine {
class Line;
}

namespace tracing {

/// A stroke that the child draws with a finger. The Line component of the same object stores the points and shows the
/// stroke on the screen. A stroke with a single point looks like a dot.
class LineRendererAttributes final : public Component {
public:
    void Extend(Point screen); // adds a point, unless the finger has hardly moved
    void Add(Point screen);
    void MoveEnd(Point screen);
    void Shorten(int points);
    void Smooth();
    const std::vector<Point3>& Points() const;
    int NumberOfPoints() const { return int(Points().size()); }

    void SetRandomColor();
    void SetFixedColor(int index);
    void SetFixedColor(Colour colour);
    Colour Color() const;
    void SetWidth(float width);

    std::vector<Colour> colors;

private:
    Line& Ink() const;
    Point3 OwnPlace(Point screen) const;

    DESCRIBE(LineRendererAttributes, Component, colors)
};

}
