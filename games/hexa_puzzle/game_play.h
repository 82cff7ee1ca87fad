#pragma once
#include "engine/scene/needed.h"
#include "games/hexa_puzzle/block.h"
#include "games/hexa_puzzle/settings.h"

namespace hexa_puzzle {

using Line = std::vector<Block*>; // these cells are child objects of the board, which owns them

/// The board. Its lines run in three directions: `allRows` across, `columnsL` down to the left, and `columnsR` down to
/// the right. Functions take a shape as the places of its blocks, relative to the middle of the board.
class GamePlay final : public Component {
public:
    void GenerateBoard(const GameModeSettings& settings);
    void ResetGame();

    Line CellsUnder(const std::vector<Point>& blocks) const; // empty unless each block is over a free cell of its own
    bool FitsSomewhere(const std::vector<Point>& blocks) const;
    std::vector<Line> LinesCompletedBy(const Line& cells) const; // in the order allRows, columnsL, columnsR
    void Preview(const Line& cells, std::string_view spriteTag); // replaces the last preview
    int Land(const Line& cells, std::string_view spriteTag);     // returns how many lines it cleared

    void PlaceBomb(Block& cell, int counter);
    Line EmptyCells() const;

    std::vector<Line> allRows, columnsL, columnsR;
    Line allCells; // row after row

private:
    void ClearAllBlocks(const Line& line) const;

    Needed<Object> blockTemplate, bombTemplate;
    bool _clearsFromTheMiddle = false;
    float _reach = 0; // how far a block may be from the middle of the cell that takes it
    Line _previewed;

    DESCRIBE(GamePlay, Component, blockTemplate, bombTemplate, _clearsFromTheMiddle)
};

}
