#include "games/puzzle_match/rules/board.h"
#include "core/extensions/collections.h"

namespace puzzle_match {

using enum BlockType;
using enum BoosterType;

static bool AddOnce(Cells& cells, int cell)
{
    const bool isNew = std::ranges::find(cells, cell) == cells.end();
    if (isNew)
        cells.push_back(cell);
    return isNew;
}

Board::Board(Level described, GameConfiguration config) : level(std::move(described)), gameConfig(std::move(config))
{
    for (const AnyGoal& goal : level.goals)
        if (const auto* blocks = goal.As<CollectBlockGoal>(); blocks && blocks->blockType == Collectable)
            neededCollectables += blocks->amount;
    for (const auto& tile : level.tiles) {
        const BlockTile* block = tile.As<BlockTile>();
        _tiles.push_back(block ? NewBlock(block->type) : Tile{++_lastId, RandomBlock, tile.As<BoosterTile>()->type});
        _ice.push_back(tile->blockerType == BlockerType::Ice);
    }
}

bool Board::IsWon() const
{
    return std::ranges::all_of(level.goals, [this](const AnyGoal& goal) { return gameState.IsComplete(goal); });
}

BlockType Board::AnyColour() const { return BlockType(GetRandom(level.availableColors)); }

Tile Board::NewBlock(BlockType type)
{
    generatedCollectables += type == Collectable;
    return {++_lastId, type == RandomBlock ? AnyColour() : type, std::nullopt};
}

Tile Board::CreateNewBlock()
{
    const bool isCollectable = Random::Whole(0, 100) < level.collectableChance;
    return NewBlock(isCollectable && generatedCollectables < neededCollectables ? Collectable : RandomBlock);
}

Cells Board::Neighbours(int cell) const
{
    const int width = level.width, x = cell % width;
    Cells cells{cell - width, cell + width, x > 0 ? cell - 1 : -1, x + 1 < width ? cell + 1 : -1};
    std::erase_if(cells, [this](int other) { return other < 0 || other >= Count(); });
    return cells;
}

// ---- groups ----

Cells Board::GetMatches(int cell) const
{
    if (!At(cell) || At(cell)._booster)
        return {};
    Cells group{cell};
    for (size_t next = 0; next < group.size(); ++next)
        for (const int other : Neighbours(group[next]))
            if (At(other).Is(At(cell)._block))
                AddOnce(group, other);
    return group.size() > 1 ? group : Cells{};
}

Cells Board::FindRandomMatch() const
{
    constexpr int Picks = 99;
    for (int pick = 0; pick < Picks; ++pick) {
        const int cell = Random::Whole(0, Count());
        const Cells group = At(cell).IsColorBlock() ? GetMatches(cell) : Cells{};
        if (!std::ranges::all_of(group, [this](int member) { return HasIce(member); }))
            return group;
    }
    return {};
}

void Board::DestroyIce(int cell, Clearing& clearing)
{
    if (!HasIce(cell))
        return;
    _ice[size_t(cell)] = false;
    ++gameState.collectedBlockers[size_t(BlockerType::Ice)];
    clearing._points += gameConfig.GetBlockerScore(BlockerType::Ice);
    clearing._ice.push_back(cell);
}

void Board::DestroyTileEntity(int cell, Clearing& clearing)
{
    const Tile tile = std::exchange(_tiles[size_t(cell)], {});
    if (!tile) // in a group of stones, one may have been destroyed with its neighbour
        return;
    if (!tile._booster)
        ++gameState.collectedBlocks[size_t(tile._block)];
    clearing._points += tile._booster ? gameConfig.GetScore(*tile._booster) : gameConfig.GetScore(tile._block);
    clearing._tiles.push_back({cell, tile});
}

Clearing Board::DestroyBlock(int cell)
{
    Clearing clearing;
    const Cells group = GetMatches(cell);
    for (const int member : group) {
        DestroyIce(member, clearing);
        for (const int other : Neighbours(member))
            if (At(other).Is(Ball) || At(other).Is(Stone))
                DestroyTileEntity(other, clearing);
        DestroyTileEntity(member, clearing);
    }
    gameState.score += clearing._points;
    if (!group.empty())
        CreateBoosterFor(int(group.size()), cell);
    return clearing;
}

// ---- boosters ----

void Board::CreateBooster(BoosterType type, int cell)
{
    // If the booster replaces a collectable, another one must appear, or the goal can't be reached.
    // So this one no longer counts.
    generatedCollectables -= At(cell).Is(Collectable);
    _tiles[size_t(cell)] = {++_lastId, RandomBlock, type};
}

void Board::CreateBoosterFor(int groupSize, int cell)
{
    std::vector<BoosterType> earned;
    int most = 0;
    for (const BoosterType type : {HorizontalBomb, VerticalBomb, Dynamite, ColorBomb}) {
        const int needed = gameConfig.NeededMatches(type);
        if (needed > groupSize || needed < most)
            continue;
        if (std::exchange(most, needed) < needed)
            earned.clear();
        earned.push_back(type);
    }
    if (!earned.empty())
        CreateBooster(GetRandom(earned), cell);
}

Clearing Board::DestroyBooster(int cell, bool chains)
{
    Clearing clearing;
    Cells hit, used{cell};
    DestroyBoosterRecursive(cell, chains, hit, used, clearing);
    for (const int other : hit) {
        DestroyIce(other, clearing);
        DestroyTileEntity(other, clearing);
    }
    gameState.score += clearing._points;
    return clearing;
}

void Board::DestroyBoosterRecursive(int cell, bool chains, Cells& hit, Cells& used, Clearing& clearing) const
{
    for (const int other : Resolve(cell, clearing)) {
        if (chains && At(other)._booster && AddOnce(used, other))
            DestroyBoosterRecursive(other, chains, hit, used, clearing);
        AddOnce(hit, other);
    }
}

void Board::AddTile(Cells& cells, int x, int y) const
{
    if (x < 0 || x >= level.width || y < 0 || y >= level.height)
        return;
    if (const int cell = x + y * level.width; At(cell) && !At(cell).Is(Empty) && !At(cell).Is(Collectable))
        AddOnce(cells, cell);
}

Cells Board::BoostersBeside(int cell, BoosterType type) const
{
    Cells cells = Neighbours(cell);
    std::erase_if(cells, [&](int other) { return At(other)._booster != type; });
    return cells;
}

Cells Board::Resolve(int cell, Clearing& clearing) const
{
    const BoosterType type = *At(cell)._booster;
    if (type == HorizontalBomb || type == VerticalBomb)
        return ResolveBomb(cell, clearing);
    clearing._blasts.push_back({cell, type});
    return type == Dynamite ? ResolveDynamite(cell) : ResolveColorBomb(cell);
}

Cells Board::ResolveBomb(int cell, Clearing& clearing) const
{
    Cells cells;
    const auto addLine = [&](BoosterType way, int aside) {
        const bool isRow = way == HorizontalBomb;
        const int x = cell % level.width + (isRow ? 0 : aside), y = cell / level.width + (isRow ? aside : 0);
        if (x < 0 || x >= level.width || y < 0 || y >= level.height)
            return;
        clearing._blasts.push_back({x + y * level.width, way});
        for (int along = 0; along < std::max(level.width, level.height); ++along)
            AddTile(cells, isRow ? along : x, isRow ? y : along);
    };
    const BoosterType own = *At(cell)._booster, across = own == HorizontalBomb ? VerticalBomb : HorizontalBomb;
    addLine(own, 0);
    if (!BoostersBeside(cell, across).empty())
        addLine(across, 0);
    else if (!BoostersBeside(cell, own).empty()) {
        addLine(own, -1);
        addLine(own, 1);
    }
    return cells;
}

Cells Board::ResolveDynamite(int cell) const
{
    Cells cells;
    const int reach = BoostersBeside(cell, Dynamite).empty() ? 1 : 2;
    for (int y = -reach; y <= reach; ++y)
        for (int x = -reach; x <= reach; ++x)
            AddTile(cells, cell % level.width + x, cell / level.width + y);
    return cells;
}

Cells Board::ResolveColorBomb(int cell) const
{
    Cells cells = BoostersBeside(cell, ColorBomb);
    const bool takesAll = !cells.empty();
    const BlockType colour = AnyColour();
    for (int other = 0; other < Count(); ++other)
        if (other == cell || (takesAll ? At(other).IsColorBlock() : At(other).Is(colour)))
            cells.push_back(other);
    return cells;
}

// ---- falling ----

void Board::Fall(int x)
{
    for (int y = level.height - 1; y >= 0; --y) {
        if (Place(x, y).Is(Empty) || Place(x, y).Is(Stone))
            continue;
        int lowest = y;
        for (int below = y + 1; below < level.height && !Place(x, below).Is(Stone); ++below)
            if (!Place(x, below))
                lowest = below;
        std::swap(Place(x, y), Place(x, lowest));
    }
}

void Board::ApplyGravity()
{
    for (int x = 0; x < level.width; ++x) {
        Fall(x);
        for (int y = 0; y < level.height && !Place(x, y).Is(Stone); ++y)
            if (!Place(x, y))
                Place(x, y) = CreateNewBlock();
    }
}

Clearing Board::CheckForCollectables()
{
    Clearing clearing;
    for (int x = 0; x < level.width; ++x) {
        int y = level.height - 1;
        while (y > 0 && (!Place(x, y) || Place(x, y).Is(Empty)))
            --y;
        if (Place(x, y).Is(Collectable))
            DestroyTileEntity(x + y * level.width, clearing);
    }
    clearing._points = CollectableScore * int(clearing._tiles.size());
    gameState.score += clearing._points;
    return clearing;
}

void Board::RegenerateLevel()
{
    for (Tile& tile : _tiles)
        if (tile.IsColorBlock())
            tile = CreateNewBlock();
}

}
