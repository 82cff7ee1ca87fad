#pragma once
#include <vector>

namespace make_ten {

/// A place on the board, counted from its lower left corner.
struct Cell {
    int _x = 0, _y = 0;
    bool operator==(const Cell&) const = default;
};
constexpr Cell operator+(Cell a, Cell b) { return {a._x + b._x, a._y + b._y}; }

/// A board: holds one value for each cell.
template <class T>
class Grid {
public:
    Grid() = default;
    Grid(int columns, int rows) : _columns(columns), _rows(rows), _things(size_t(columns * rows)) {}

    int Columns() const { return _columns; }
    int Rows() const { return _rows; }
    bool Has(Cell cell) const { return cell._x >= 0 && cell._y >= 0 && cell._x < _columns && cell._y < _rows; }
    T& operator[](Cell cell) { return _things.at(size_t(cell._x * _rows + cell._y)); }
    const T& operator[](Cell cell) const { return _things.at(size_t(cell._x * _rows + cell._y)); }

    /// The values column by column, each column from the bottom up. Saved games list them in the same order.
    const std::vector<T>& Things() const { return _things; }
    std::vector<Cell> Cells() const
    {
        std::vector<Cell> cells;
        for (int x = 0; x < _columns; ++x)
            for (int y = 0; y < _rows; ++y)
                cells.push_back({x, y});
        return cells;
    }

private:
    int _columns = 0, _rows = 0;
    std::vector<T> _things;
};

/// A board of numbers, in which 0 is an empty cell.
using Numbers = Grid<int>;

/// Returns the cells above, below, left and right of this one, without those outside the board.
template <class T>
std::vector<Cell> Neighbours(const Grid<T>& board, Cell cell)
{
    std::vector<Cell> found;
    for (const Cell step : {Cell{0, 1}, {0, -1}, {-1, 0}, {1, 0}})
        if (board.Has(cell + step))
            found.push_back(cell + step);
    return found;
}

/// Returns the neighbours of this cell, and then the cells that touch it at a corner.
template <class T>
std::vector<Cell> CellsAround(const Grid<T>& board, Cell cell)
{
    std::vector<Cell> found = Neighbours(board, cell);
    for (const Cell step : {Cell{-1, 1}, {1, 1}, {-1, -1}, {1, -1}})
        if (board.Has(cell + step))
            found.push_back(cell + step);
    return found;
}

}
