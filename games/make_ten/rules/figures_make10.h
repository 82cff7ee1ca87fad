#pragma once
#include "games/make_ten/rules/grid.h"
#include <array>
#include <string_view>

namespace make_ten {

/// The shapes that the child places on the board. Bricks() and DrawNumbers() begin with the lowest row, and go from
/// left to right in each row.
struct FiguresMake10 {
    static constexpr int minValue = 1, maxValue = 6; // the smallest and the largest number on a new brick
    static constexpr int Count = 5;

    struct Shape {
        std::array<std::string_view, 2> _rows; // a drawing of the shape: the upper row comes first, and X is a brick
        int Rows() const { return _rows[1].empty() ? 1 : 2; }
        int Columns() const { return int(_rows[0].size()); }
        bool HasBrick(Cell place) const { return _rows[size_t(Rows() - 1 - place._y)][size_t(place._x)] == 'X'; }
        std::vector<Cell> Bricks() const;
    };
    static const std::array<Shape, Count> Figures;

    /// Chooses the numbers for a new figure. No row or column of the figure adds up to ten by itself.
    static std::vector<int> DrawNumbers(const Shape& shape);

    /// Returns the cells of a figure after a turn to the left by this angle. The cells are counted from the lower left
    /// corner of the turned figure.
    static std::vector<Cell> Turned(const Shape& shape, float degrees);
};

/// Returns true if this figure fits on the board with its lower left corner in the cell `corner`.
bool IsCanPlaceFigure(const Numbers& board, Cell corner, const std::vector<Cell>& figure);
/// Returns the free cells in which the figure fits, as near to the middle of the board as possible. Returns no cells if
/// it fits nowhere.
std::vector<Cell> RoomFor(const Numbers& board, const std::vector<Cell>& figure);

}
