#pragma once
#include "games/make_ten/rules/grid.h"

namespace make_ten {

constexpr int maxNumber = 10; // a row or column is complete when its numbers add up to exactly this

/// Describes bricks that slide together into one.
struct Merging {
    Cell _target;
    // The bricks in the target's row, then those in the target's column. A row or column that doesn't add up to ten is
    // left out. If both add up to ten, the target is in this list twice.
    std::vector<Cell> _cells{};
    int _lines = 0; // how many lines are complete: 0, 1 (the row or the column) or 2 (both)
};

int ColumnSum(const Numbers& board, int x);
int RowSum(const Numbers& board, int y);

/// Returns the bricks of this cell's row and column. Leaves out the row or the column if it doesn't add up to ten.
Merging GetBrickLines(const Numbers& board, Cell cell);

/// Calls GetBrickLines for each of these cells, and returns the merging with the largest number of lines. If several
/// have the same number, returns the first of them.
Merging BestMerging(const Numbers& board, const std::vector<Cell>& cells);

}
