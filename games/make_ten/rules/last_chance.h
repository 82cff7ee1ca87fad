#pragma once
#include "engine/scene/describe.h"
#include "games/make_ten/rules/grid.h"

namespace make_ten {

enum class LastChanceType { Numbers, CrossLines, LinesHorizontal, LinesVertical, Explosion };
DESCRIBE_ENUM(LastChanceType, Numbers, CrossLines, LinesHorizontal, LinesVertical, Explosion)

/// What is cleared so that a lost game can go on.
struct LastChance {
    make_ten::LastChanceType LastChanceType{};
    int MaxNumber = 4;  // Numbers: all up to this one
    int LinesCount = 1; // rows or columns in the middle
    DESCRIBE_RECORD(LastChance, LastChanceType, MaxNumber, LinesCount)
};

/// The middle of a board with an even number of rows or columns lies right of it or above it.
template <class T>
Cell Middle(const Grid<T>& board)
{
    return {board.Columns() / 2, board.Rows() / 2};
}

/// Free cells may be among them.
std::vector<Cell> CellsToClear(const Numbers& board, const LastChance& chance);

}
