#pragma once
#include "engine/core.h"

namespace unblock_the_ball {

/// A cell of the board. Row 0 is at the top.
struct Cell {
    int _column = 0, _row = 0;
    bool operator==(const Cell&) const = default;
    DESCRIBE_RECORD(Cell, _column, _row)
};

/// The kinds of tiles. A Solid tile has no track. All others have a track, which leads to these sides before any turn:
/// - Start and Goal: right
/// - Straight: left and right
/// - Bend: right and top
enum class TileType : uint8_t { Start, Goal, Straight, Bend, Solid };
DESCRIBE_ENUM(TileType, Start, Goal, Straight, Bend, Solid)

struct LaidTile {
    TileType _type = TileType::Solid;
    Cell _cell;
    int _turns = 0; // quarter turns, counter-clockwise
    bool _fixed = false, _rotatable = false, _star = false;
    DESCRIBE_RECORD(LaidTile, _type, _cell, _turns, _fixed, _rotatable, _star)
};

/// A move of the solution: the child drags a tile from one cell to another. If both cells are the same, the child taps
/// the tile to turn it.
struct Move {
    Cell _from, _to;
    DESCRIBE_RECORD(Move, _from, _to)
};

struct Level {
    int _columns = 0, _rows = 0;
    std::vector<LaidTile> _tiles;
    std::vector<LaidTile> _way; // the tiles on the way of the solved level, from the start to the goal
    std::vector<Move> _solution;
    DESCRIBE_RECORD(Level, _columns, _rows, _tiles, _way, _solution)
};

/// The levels of all packs: first those of StandardMode, then those of RotationMode.
class Levels final : public Component {
public:
    std::vector<Level> StandardLevelsP1;

private:
    DESCRIBE(Levels, Component, StandardLevelsP1)
};

}
