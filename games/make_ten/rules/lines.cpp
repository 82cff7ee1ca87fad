#include "games/make_ten/rules/lines.h"

namespace make_ten {

int ColumnSum(const Numbers& board, int x)
{
    int sum = 0;
    for (int y = 0; y < board.Rows(); ++y)
        sum += board[{x, y}];
    return sum;
}

int RowSum(const Numbers& board, int y)
{
    int sum = 0;
    for (int x = 0; x < board.Columns(); ++x)
        sum += board[{x, y}];
    return sum;
}

Merging GetBrickLines(const Numbers& board, Cell cell)
{
    Merging found{._target = cell};
    const auto take = [&](Cell brick) {
        if (board[brick])
            found._cells.push_back(brick);
    };
    if (RowSum(board, cell._y) == maxNumber) {
        ++found._lines;
        for (int x = 0; x < board.Columns(); ++x)
            take({x, cell._y});
    }
    if (ColumnSum(board, cell._x) == maxNumber) {
        ++found._lines;
        for (int y = 0; y < board.Rows(); ++y)
            take({cell._x, y});
    }
    return found;
}

Merging BestMerging(const Numbers& board, const std::vector<Cell>& cells)
{
    Merging best;
    for (const Cell cell : cells)
        if (board[cell])
            if (Merging found = GetBrickLines(board, cell); found._lines > best._lines)
                best = std::move(found);
    return best;
}

}
