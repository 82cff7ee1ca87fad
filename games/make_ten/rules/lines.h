#pragma once
#include "games/make_ten/rules/grid.h"

namespace make_ten {

constexpr int maxNumber = 10; // what a line must add up to

/// Bricks that slide into one.
struct Merging {
    Cell _target;
    std::vector<Cell> _cells{}; // of the row, then of the column; the target is among them
    int _lines = 0;             // none, a row or a column, or both
};

int ColumnSum(const Numbers& board, int x);
int RowSum(const Numbers& board, int y);

/// Gaps in a line don't matter.
Merging GetBrickLines(const Numbers& board, Cell cell);

/// The first of these cells through which most lines are complete.
Merging BestMerging(const Numbers& board, const std::vector<Cell>& cells);

}
