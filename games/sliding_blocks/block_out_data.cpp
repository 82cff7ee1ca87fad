#include "games/sliding_blocks/block_out_data.h"

namespace sliding_blocks {

constexpr BlockNode Types[] = {{0, 0, 2, 1}, {0, 0, 2, 1}, {0, 0, 1, 2}, {0, 0, 3, 1}, {0, 0, 1, 3}};

BlockNode BlockOfType(int type) { return Types[type - 1]; }

int TypeOf(const BlockNode& block, bool isFirst)
{
    for (int type = isFirst ? TargetType : 2; type <= int(std::size(Types)); ++type)
        if (BlockOfType(type).w == block.w && BlockOfType(type).h == block.h)
            return type;
    return 2;
}

void BlockOutData::resetBlocks(int width, int height)
{
    _width = width;
    _height = height;
    blockState.assign(size_t(width * height), false);
}

void BlockOutData::setBlockState(const BlockNode& block, bool taken)
{
    for (int y = block.y; y < block.y + block.h; ++y)
        for (int x = block.x; x < block.x + block.w; ++x)
            if (Holds(x, y))
                blockState[size_t(y * _width + x)] = taken;
}

bool BlockOutData::IsFree(const BlockNode& block) const
{
    for (int y = block.y; y < block.y + block.h; ++y)
        for (int x = block.x; x < block.x + block.w; ++x)
            if (!Holds(x, y) || blockState[size_t(y * _width + x)])
                return false;
    return true;
}

int BlockOutData::Reach(BlockNode block, int step) const
{
    do
        block.Along() += step;
    while (IsFree(block));
    return block.Along() - step;
}

}
