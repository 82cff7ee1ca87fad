#pragma once
#include "engine/scene/describe.h"
#include "games/make_ten/rules/grid.h"

namespace make_ten {

enum class LastChanceType { Numbers, CrossLines, LinesHorizontal, LinesVertical, Explosion };
DESCRIBE_ENUM(LastChanceType, Numbers, CrossLines, LinesHorizontal, LinesVertical, Explosion)

/// What is cleared so that a lost game can go on.
struct LastChance {
    make_ten::LastChanceType LastChanceType{};
    int MaxNumber = 4;  // for Numbers: clears the bricks with numbers up to this one
    int LinesCount = 1; // for LinesHorizontal and LinesVertical: how many lines it clears in the middle
    DESCRIBE_RECORD(LastChance, LastChanceType, MaxNumber, LinesCount)
};

/// The middle cell. If the number of columns or rows is even, it is the one to the right of the middle, or above it.
template <class T>
Cell Middle(const Grid<T>& board)
{
    return {board.Columns() / 2, board.Rows() / 2};
}

/// The cells that this chance clears. Some may be free already.
std::vector<Cell> CellsToClear(const Numbers& board, const LastChance& chance);

}
