#include "games/make_ten/rules/last_chance.h"
#include <algorithm>

namespace make_ten {

static std::vector<Cell> Rows(const Numbers& board, int first, int count)
{
    std::vector<Cell> cells = board.Cells();
    std::erase_if(cells, [&](Cell cell) { return cell._y < first || cell._y >= first + count; });
    return cells;
}

static std::vector<Cell> Columns(const Numbers& board, int first, int count)
{
    std::vector<Cell> cells = board.Cells();
    std::erase_if(cells, [&](Cell cell) { return cell._x < first || cell._x >= first + count; });
    return cells;
}

std::vector<Cell> CellsToClear(const Numbers& board, const LastChance& chance)
{
    const Cell middle = Middle(board);
    std::vector<Cell> cells;
    switch (chance.LastChanceType) {
    case LastChanceType::Numbers:
        cells = board.Cells();
        std::erase_if(cells, [&](Cell cell) { return board[cell] > chance.MaxNumber; });
        break;
    case LastChanceType::CrossLines:
        cells = Rows(board, middle._y, 1);
        std::ranges::copy(Columns(board, middle._x, 1), std::back_inserter(cells));
        break;
    case LastChanceType::LinesHorizontal: return Rows(board, (board.Rows() - chance.LinesCount) / 2, chance.LinesCount);
    case LastChanceType::LinesVertical:
        return Columns(board, (board.Columns() - chance.LinesCount) / 2, chance.LinesCount);
    case LastChanceType::Explosion:
        cells = CellsAround(board, middle);
        cells.insert(cells.begin(), middle);
        break;
    }
    return cells;
}

}
