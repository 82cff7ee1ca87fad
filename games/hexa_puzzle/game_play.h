#pragma once
#include "engine/scene/needed.h"
#include "games/hexa_puzzle/block.h"
#include "games/hexa_puzzle/settings.h"

namespace hexa_puzzle {

using Line = std::vector<Block*>; // any list of cells, not only a whole line of the board

/// The board. Its lines run in three directions: `allRows` across, `columnsL` down to the left, and `columnsR` down to
/// the right. Where a function has the parameter `blocks`, pass the places of a shape's blocks, relative to the middle
/// of the board.
class GamePlay final : public Component {
public:
    void GenerateBoard(const GameModeSettings& settings);
    void ResetGame();

    // Returns the cell under each block. If one of the blocks isn't over a free cell, or if two blocks are over the
    // same cell, returns an empty list.
    Line CellsUnder(const std::vector<Point>& blocks) const;
    bool FitsSomewhere(const std::vector<Point>& blocks) const;
    // Returns the lines that would be full if these cells were filled: first those in allRows, then columnsL, then
    // columnsR.
    std::vector<Line> LinesCompletedBy(const Line& cells) const;
    // Shows a shape in these cells before the child lets go of it, and removes the last preview.
    void Preview(const Line& cells, std::string_view spriteTag);
    // Fills the cells, clears all lines that are full now, and returns how many there were.
    int Land(const Line& cells, std::string_view spriteTag);

    void PlaceBomb(Block& cell, int counter);
    Line EmptyCells() const;

    std::vector<Line> allRows, columnsL, columnsR;
    Line allCells; // all cells of the board, row by row

private:
    void ClearAllBlocks(const Line& line) const;

    Needed<Object> blockTemplate, bombTemplate;
    bool _clearsFromTheMiddle = false;
    float _reach = 0; // a block can fill a cell if their middles are at most this far apart
    Line _previewed;

    DESCRIBE(GamePlay, Component, blockTemplate, bombTemplate, _clearsFromTheMiddle)
};

}
