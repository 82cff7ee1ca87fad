#pragma once
#include "games/make_ten/rules/grid.h"
#include <array>
#include <string_view>

namespace make_ten {

/// The shapes that the child places. Their bricks are listed row by row from below, each from the left.
struct FiguresMake10 {
    static constexpr int minValue = 1, maxValue = 6; // of the numbers on new bricks
    static constexpr int Count = 5;

    struct Shape {
        std::array<std::string_view, 2> _rows; // from the top; X is a brick
        int Rows() const { return _rows[1].empty() ? 1 : 2; }
        int Columns() const { return int(_rows[0].size()); }
        bool HasBrick(Cell place) const { return _rows[size_t(Rows() - 1 - place._y)][size_t(place._x)] == 'X'; }
        std::vector<Cell> Bricks() const;
    };
    static const std::array<Shape, Count> Figures;

    /// Numbers for a new figure. None of its rows or columns alone reaches ten.
    static std::vector<int> DrawNumbers(const Shape& shape);

    /// The cells of a figure that was turned to the left, counted from its own lower left corner.
    static std::vector<Cell> Turned(const Shape& shape, float degrees);
};

/// Whether this figure fits on the board with its lower left corner here.
bool IsCanPlaceFigure(const Numbers& board, Cell corner, const std::vector<Cell>& figure);
/// The free cells, as near to the middle as possible, in which the figure fits. Empty if there are none.
std::vector<Cell> RoomFor(const Numbers& board, const std::vector<Cell>& figure);

}
