#pragma once
#include "games/make_ten/rules/grid.h"

namespace make_ten {

constexpr int maxNumber = 10; // what a line must add up to

/// Bricks that slide into one.
struct Merging {
    Cell _target;
    std::vector<Cell> _cells{}; // of the row, then of the column; the target is among them
    int _lines = 0;             // 0, 1 for a row or a column, or 2 for both
};

int ColumnSum(const Numbers& board, int x);
int RowSum(const Numbers& board, int y);

/// The complete lines through this cell. Gaps in a line don't matter.
Merging GetBrickLines(const Numbers& board, Cell cell);

/// The merging at the cell through which most lines are complete. If several cells have equally many, the first wins.
Merging BestMerging(const Numbers& board, const std::vector<Cell>& cells);

}
