#pragma once
#include "engine/core.h"

namespace sliding_blocks {

/// A block on the grid, given by its lower left cell.
struct BlockNode {
    int x = 0, y = 0, w = 2, h = 1;

    bool IsUpright() const { return h > 1; }
    int Length() const { return IsUpright() ? h : w; }
    int& Along() { return IsUpright() ? y : x; }
    int Along() const { return IsUpright() ? y : x; }
    DESCRIBE_RECORD(BlockNode, x, y, w, h)
};

struct ExitArea {
    int x = 0, y = 0;
    DESCRIBE_RECORD(ExitArea, x, y)
};

/// A level: its blocks, its exit and the size of its board. Each line of a level file contains one level. The child
/// must bring the first block to the exit.
struct BlockLevel {
    std::vector<BlockNode> b;
    ExitArea e;
    int w = 6, h = 6;
    DESCRIBE_RECORD(BlockLevel, b, e, w, h)
};

constexpr int TargetType = 1;
BlockNode BlockOfType(int type); // makes a block of this type, which is a number from 1 to 5
int TypeOf(const BlockNode& block, bool isFirst);

/// Knows which cells of the grid are taken.
class BlockOutData {
public:
    void resetBlocks(int width, int height);
    void setBlockState(const BlockNode& block, bool taken);
    bool IsFree(const BlockNode& block) const; // returns true if all cells of the block are free and on the board

    /// A block can slide to any place from getleft() to getright(). A place is an x or, for an upright block, a y.
    /// First free the block's own cells with setBlockState. Otherwise, the block is in its own way.
    int getleft(const BlockNode& block) const { return Reach(block, -1); }
    int getright(const BlockNode& block) const { return Reach(block, 1); }

private:
    int Reach(BlockNode block, int step) const;
    bool Holds(int x, int y) const { return x >= 0 && y >= 0 && x < _width && y < _height; }

    std::vector<bool> blockState;
    int _width = 0, _height = 0;
};

}
