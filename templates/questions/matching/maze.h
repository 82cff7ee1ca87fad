#pragma once
#include <array>
#include <optional>
#include <vector>

namespace matching {

/// The place of a tile. Row 0 is the top one.
struct Cell {
    int _row = 0, _column = 0;
    bool operator==(const Cell&) const = default;
    Cell operator+(Cell step) const { return {_row + step._row, _column + step._column}; }
};
constexpr Cell Left{0, -1}, Right{0, 1}, Top{-1, 0}, Bottom{1, 0};
int StepsBetween(Cell a, Cell b);

using Corridor = std::vector<Cell>;

/// A random maze. There is a way from each item in the first column to each item in the last column.
class Maze {
public:
    static constexpr int Rows = 10, Columns = 16, LastColumn = Columns - 1, MostPairs = 3;

    explicit Maze(int pairs);

    int Pairs() const { return int(_selectedStartRows.size()); }
    // Like Arabic writing, the child's lines run from right to left: from a pair's second item to its first item.
    Cell FirstItem(int pair) const { return {_selectedStartRows[size_t(pair)], 0}; }
    Cell SecondItem(int pair) const { return {_selectedEndRows[size_t(pair)], LastColumn}; }
    std::optional<int> PairAt(Cell cell) const;
    bool IsPath(Cell cell) const { return IsInside(cell) && _isPath[Index(cell)]; }
    Corridor CorrectPath(int pair) const; // returns the tiles from the pair's second item to its first item

    /// Reserves a free area for a decoration. The area is `rows` tiles high and `columns` tiles wide. Returns the
    /// area's upper left tile, or nothing if no free area was found.
    std::optional<Cell> Occupy(int rows, int columns);

private:
    static bool IsInside(Cell cell);
    static size_t Index(Cell cell) { return size_t(cell._row * Columns + cell._column); }
    Corridor DrawPath(Cell source, Cell target, bool evenPath);
    void Thin();

    std::vector<int> _selectedStartRows, _selectedEndRows; // one entry for each pair
    /// The path of each pair, from the first item to the second item, but without the first item's own tile.
    /// CorrectPath() adds this tile, and returns the path in the opposite direction.
    std::vector<Corridor> _correctPaths;
    std::array<bool, Rows * Columns> _isPath{}, _isOccupied{};
};

}
