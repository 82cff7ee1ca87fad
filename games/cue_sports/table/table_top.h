#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Mesh;
class Solid;
}

namespace CueSports {

/// The cloth and the wooden frame around it, with six round holes.
class TableTop final : public Component {
private:
    void OnCreate() override;
    Mesh Cloth() const;
    Mesh Frame() const;
    enum class Side { Near, Far }; // the two sides of a hole; Near is towards the middle of the table
    /// Returns the line where the cloth and the frame meet. At each hole, the line follows the given side of the hole:
    /// Near is the edge of the cloth, and Far is the edge of the frame. Seen from above, the points are in
    /// counter-clockwise order.
    std::vector<Point> EdgeAlong(Side of) const;
    Point OuterOf(Point inner) const;

    Needed<Solid> _cloth, _frame;
    Point _half{1.17f, 0.64f};         // half the length and width of the cloth
    Point _outerHalf{1.26f, 0.73f};    // half the length and width of the table
    Point _cornerHole{1.125f, 0.595f}; // the middle of one corner hole
    Point _sideHole{0, 0.63f};
    float _cornerRadius = 0.07f, _sideRadius = 0.065f;
    float _clothHeight = -0.036f, _frameHeight = 0.016f;

    DESCRIBE(TableTop, Component, _cloth, _frame, _half, _outerHalf, _cornerHole, _sideHole, _cornerRadius, _sideRadius,
             _clothHeight, _frameHeight)
};

}
