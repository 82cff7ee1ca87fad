#pragma once
#include "games/puzzle_match/rules/level.h"
#include <optional>

namespace puzzle_match {

/// A block or a booster on the board. It keeps its _id when it falls to another cell.
struct Tile {
    int _id = 0; // 0: the cell is empty until the next tile falls into it
    BlockType _block = BlockType::RandomBlock;
    std::optional<BoosterType> _booster;

    explicit operator bool() const { return _id != 0; }
    bool Is(BlockType type) const { return _id && !_booster && _block == type; }
    bool IsColorBlock() const { return _id && !_booster && _block <= BlockType::Block6; }
};

using Cells = std::vector<int>; // the number of a cell is x + y × width; row 0 is at the top

/// Lists what has just disappeared from the board: either what a tap has cleared, or collectables. A collectable (in
/// this game, a teddy) disappears when it reaches the bottom of the board.
struct Clearing {
    struct Taken {
        int _cell;
        Tile _tile;
    };
    struct Blast {
        int _cell;
        BoosterType _type;
    };
    int _points = 0;
    std::vector<Taken> _tiles;
    Cells _ice;
    std::vector<Blast> _blasts; // a bomb that clears several lines has one blast for each line
};

/// The rules of the board, without its looks.
class Board {
public:
    static constexpr int CollectableScore = 100;

    Board(Level level, GameConfiguration config);

    int Count() const { return int(_tiles.size()); }
    const Tile& At(int cell) const { return _tiles[size_t(cell)]; }
    bool HasIce(int cell) const { return _ice[size_t(cell)]; }
    bool CanTap(int cell) const { return At(cell) && !At(cell).Is(BlockType::Empty) && !HasIce(cell); }
    bool IsWon() const;

    Cells GetMatches(int cell) const; // returns the group of equal blocks around this cell: at least two cells, or none
    Cells FindRandomMatch() const;    // tries random cells, so it may return none although there is a group
    Clearing DestroyBlock(int cell);  // clears the group around this cell; does nothing if there is no group
    Clearing DestroyBooster(int cell, bool chains = true);
    void CreateBooster(BoosterType type, int cell); // puts a booster into the cell in place of its tile
    void ApplyGravity();
    Clearing CheckForCollectables();
    void RegenerateLevel();

    Level level;
    GameConfiguration gameConfig;
    GameState gameState;

private:
    Tile& Place(int x, int y) { return _tiles[size_t(x + y * level.width)]; }
    Cells Neighbours(int cell) const;
    Cells BoostersBeside(int cell, BoosterType type) const;
    Tile NewBlock(BlockType type);
    Tile CreateNewBlock();
    BlockType AnyColour() const;
    void CreateBoosterFor(int groupSize, int cell);
    void DestroyIce(int cell, Clearing& clearing);
    void DestroyTileEntity(int cell, Clearing& clearing);
    void DestroyBoosterRecursive(int cell, bool chains, Cells& hit, Cells& used, Clearing& clearing) const;
    Cells Resolve(int cell, Clearing& clearing) const;
    Cells ResolveBomb(int cell, Clearing& clearing) const;
    Cells ResolveDynamite(int cell) const;
    Cells ResolveColorBomb(int cell) const;
    void AddTile(Cells& cells, int x, int y) const;
    void Fall(int x);

    std::vector<Tile> _tiles;
    std::vector<bool> _ice;
    int _lastId = 0, generatedCollectables = 0, neededCollectables = 0;
};

}
