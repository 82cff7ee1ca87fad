#pragma once
#include "engine/scene/needed.h"
#include "games/hexa_puzzle/block.h"
#include "games/hexa_puzzle/settings.h"

namespace hexa_puzzle {

using Line = std::vector<Block*>; // the cells are the board's own children

/// The board and its three families of lines. Shapes are told by the places of their blocks, seen from its middle.
class GamePlay final : public Component {
public:
    void GenerateBoard(const GameModeSettings& settings);
    void ResetGame();

    Line CellsUnder(const std::vector<Point>& blocks) const; // none unless each finds an empty cell of its own
    bool FitsSomewhere(const std::vector<Point>& blocks) const;
    std::vector<Line> LinesCompletedBy(const Line& cells) const; // rows, left lines, right lines
    void Preview(const Line& cells, std::string_view spriteTag); // in place of the last one
    int Land(const Line& cells, std::string_view spriteTag);     // gives the lines that it cleared

    void PlaceBomb(Block& cell, int counter);
    Line EmptyCells() const;

    std::vector<Line> allRows, columnsL, columnsR;
    Line allCells; // row after row

private:
    void ClearAllBlocks(const Line& line) const;

    Needed<Object> blockTemplate, bombTemplate;
    bool _clearsFromTheMiddle = false;
    float _reach = 0; // of a cell, from its middle
    Line _previewed;

    DESCRIBE(GamePlay, Component, blockTemplate, bombTemplate, _clearsFromTheMiddle)
};

}
