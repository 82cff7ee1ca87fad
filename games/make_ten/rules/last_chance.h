#pragma once
#include "engine/scene/describe.h"
#include "games/make_ten/rules/grid.h"

namespace make_ten {

enum class LastChanceType { Numbers, CrossLines, LinesHorizontal, LinesVertical, Explosion };
DESCRIBE_ENUM(LastChanceType, Numbers, CrossLines, LinesHorizontal, LinesVertical, Explosion)

/// Says which bricks are cleared when the child gets a last chance, so that a lost game can go on.
struct LastChance {
    make_ten::LastChanceType LastChanceType{};
    int MaxNumber = 4;  // for the type Numbers: bricks with this number or a smaller one are cleared
    int LinesCount = 1; // for LinesHorizontal and LinesVertical: how many lines in the middle are cleared
    DESCRIBE_RECORD(LastChance, LastChanceType, MaxNumber, LinesCount)
};

/// Returns the middle cell. With an even number of columns, this cell is to the right of the centre. With an even
/// number of rows, this cell is above the centre.
template <class T>
Cell Middle(const Grid<T>& board)
{
    return {board.Columns() / 2, board.Rows() / 2};
}

/// Returns the cells that this last chance clears. Some of them may be free already.
std::vector<Cell> CellsToClear(const Numbers& board, const LastChance& chance);

}
