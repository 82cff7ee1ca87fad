#include "games/bubble_shooter/rules/board.h"
#include "core/extensions/collections.h"
#include <cmath>

namespace bubble_shooter {

using What = Outcome::What;

namespace {

constexpr size_t NumBubblesNeededForMatch = 3;
constexpr float RingSeconds = 0.1f, FloatingIslandsRemovalDelay = 0.04f, VoidChainFinishDelay = 0.5f;
constexpr int RowsInSight = 8, EnergyRadius = 2;
constexpr float LauncherDepth = 9; // below the first row in sight
constexpr float Touching = 0.72f;  // less than a bubble's width, so that a child's shot slips through a gap

Cells Around(Cell cell)
{
    const int row = cell._row, column = cell._column, left = column - 1 + (row & 1);
    return {{row - 1, left},   {row - 1, left + 1}, {row, column - 1},
            {row, column + 1}, {row + 1, left},     {row + 1, left + 1}};
}

bool Has(const Cells& cells, Cell cell) { return std::ranges::find(cells, cell) != cells.end(); }

}

float Outcome::End() const { return _steps.empty() ? 0 : std::ranges::max(_steps, {}, &Step::_at)._at; }

int GameState::Collected(const LevelGoal& goal) const
{
    if (goal.Wanted.Kind == BubbleKind::Color)
        return ExplodedBubbles.at(size_t(goal.Wanted.Type));
    return goal.Wanted.Kind == BubbleKind::Leaf ? CollectedLeaves : CollectedCollectables;
}

Board::Board(const LevelInfo& level, Colours drawn, int bubbleScore)
    : Goals(level.Goals), _columns(level.Columns), _bubbleScore(bubbleScore), _drawn(std::move(drawn)),
      _tiles(level.Tiles)
{
    for (std::vector<TileInfo>& row : _tiles) {
        row.resize(size_t(_columns));
        for (TileInfo& tile : row)
            tile = tile.InColours(_drawn);
    }
    for (LevelGoal& goal : Goals)
        goal.Wanted = goal.Wanted.InColours(_drawn);
    const auto wantsLeaves = [](const LevelGoal& goal) { return goal.Wanted.Kind == BubbleKind::Leaf; };
    _leaves.assign(size_t(_columns), std::ranges::any_of(Goals, wantsLeaves));
}

// ---- cells ----

TileInfo Board::At(Cell cell) const
{
    return IsValid(cell) && cell._row < Rows() ? _tiles[size_t(cell._row)][size_t(cell._column)] : TileInfo{};
}

Point Board::PlaceOf(Cell cell) const
{
    return {(float(cell._column) + float(cell._row & 1) / 2) * TileWidthMultiplier - Wall(),
            float(-cell._row) * TileHeightMultiplier};
}

int Board::RingDistance(Cell a, Cell b)
{
    const int rows = std::abs(a._row - b._row);
    const int halves = std::abs(2 * (a._column - b._column) + (a._row & 1) - (b._row & 1));
    return rows + std::max(0, halves - rows) / 2;
}

Cells Board::Neighbours(Cell cell) const
{
    Cells cells = Around(cell);
    std::erase_if(cells, [this](Cell other) { return At(other).Kind == BubbleKind::None; });
    return cells;
}

template <class Test>
Cells Board::AllWhere(Test test) const
{
    Cells cells;
    for (int row = 0; row < Rows(); ++row)
        for (int column = 0; column < Width(row); ++column)
            if (At({row, column}).Kind != BubbleKind::None && test(Cell{row, column}))
                cells.push_back({row, column});
    return cells;
}

template <class Test>
Cells Board::Spread(Cells cells, Test joins) const
{
    for (size_t next = 0; next < cells.size(); ++next)
        for (const Cell other : Neighbours(cells[next]))
            if (joins(At(other)) && !Has(cells, other))
                cells.push_back(other);
    return cells;
}

Cells Board::GetMatches(Cell cell) const
{
    return Spread({cell}, [colour = At(cell).Type](TileInfo other) { return other.Is(BubbleKind::Color, colour); });
}

int Board::GetGround() const
{
    const Cells all = AllWhere([](Cell) { return true; });
    return all.empty() ? -1 : all.back()._row;
}

float Board::ScrolledHeight() const { return float(std::max(0, GetGround() + 1 - RowsInSight)) * TileHeightMultiplier; }

Point Board::Launcher() const { return {0, -ScrolledHeight() - LauncherDepth}; }

bool Board::IsWon() const
{
    return std::ranges::all_of(Goals, [this](const LevelGoal& goal) { return State.Collected(goal) >= goal.Amount; });
}

TileInfo Board::RandomBubble() const
{
    Colours colours;
    for (const Cell cell : AllWhere([this](Cell other) { return At(other).Kind == BubbleKind::Color; }))
        if (const auto colour = ColorBubbleType(At(cell).Type); !std::ranges::count(colours, colour))
            colours.push_back(colour);
    return {BubbleKind::Color, int(colours.empty() ? GetRandom(_drawn) : GetRandom(colours)), {}};
}

// ---- the flight ----

std::optional<Cell> Board::TouchedAt(Point place) const
{
    const int row = int(std::floor(-place._y / TileHeightMultiplier));
    const int column = int((place._x + Wall()) / TileWidthMultiplier);
    for (const int near : {row + 1, row})
        for (const int beside : {column, column + 1, column - 1})
            if (const Cell cell{near, beside};
                At(cell).Kind != BubbleKind::None && Distance(PlaceOf(cell), place) < Touching)
                return cell;
    return std::nullopt;
}

std::optional<Cell> Board::Nearest(const Cells& cells, Point place) const
{
    if (cells.empty())
        return std::nullopt;
    return std::ranges::min(cells, {}, [&](Cell cell) { return Distance(PlaceOf(cell), place); });
}

Flight Board::Trace(Point direction) const
{
    constexpr float Stride = 0.12f;
    Point place = Launcher();
    Flight flight{{place}, {}, {}};
    while (direction._y > 0 && place._y < 0 && !(flight._touched = TouchedAt(place))) {
        place += direction * Stride;
        if (std::abs(place._x) > Wall()) {
            flight._way.push_back({std::copysign(Wall(), place._x), place._y});
            place._x = std::copysign(2 * Wall(), place._x) - place._x;
            direction._x = -direction._x;
        }
    }
    flight._way.push_back(place);
    const Cell contact = flight._touched.value_or(Cell{0, int(std::lround((place._x + Wall()) / TileWidthMultiplier))});
    Cells candidates = Around(contact);
    candidates.push_back(contact);
    std::erase_if(candidates, [this](Cell cell) { return !IsValid(cell) || At(cell).Kind != BubbleKind::None; });
    flight._landing = Nearest(candidates, place);
    return flight;
}

// ---- after the landing ----

Outcome Board::Land(TileInfo shot, Cell cell, std::optional<Cell> touched)
{
    if (cell._row >= Rows())
        _tiles.resize(size_t(cell._row) + 1, std::vector<TileInfo>(size_t(_columns)));
    Place(cell) = _shot = shot;
    RunPostShootingLogic(cell, touched);
    if (_outcome._groups > 0)
        RemoveFloatingGroups();
    return std::exchange(_outcome, {});
}

void Board::RunPostShootingLogic(Cell cell, std::optional<Cell> touched)
{
    Cells boosters = Neighbours(cell);
    std::erase_if(boosters, [this](Cell other) { return At(other).Kind != BubbleKind::Booster; });
    if (_shot.Kind != BubbleKind::Color) {
        const Cells selected = Selection(cell, touched);
        boosters.insert(boosters.end(), selected.begin(), selected.end());
    }
    if (!boosters.empty()) {
        boosters.push_back(cell);
        return DestroyTiles(boosters, cell, 0);
    }
    for (const Cell other : Neighbours(cell))
        if (At(other).Cover == CoverType::Cloud)
            Uncover(other, 0);
    if (const Cells group = GetMatches(cell); group.size() >= NumBubblesNeededForMatch)
        DestroyTiles(group, cell, 0);
}

Cells Board::Selection(Cell cell, std::optional<Cell> touched) const
{
    using Bought = PurchasableBoosterBubbleType;
    const TileInfo booster = At(cell);
    if (booster.Is(BubbleKind::Purchasable, Bought::RainbowBubble))
        return touched && At(*touched).Kind == BubbleKind::Color ? GetMatches(*touched) : Cells{cell};
    if (booster.Is(BubbleKind::Booster, BoosterBubbleType::HorizontalBomb) ||
        booster.Is(BubbleKind::Purchasable, Bought::HorizontalBomb))
        return AllWhere([cell](Cell other) { return other._row == cell._row; });
    if (booster.Is(BubbleKind::Booster, BoosterBubbleType::ColorBomb))
        return AllWhere([this, top = 0.01f - ScrolledHeight()](Cell other) {
            return _shot.Kind == BubbleKind::Color && At(other).Is(BubbleKind::Color, _shot.Type) &&
                   PlaceOf(other)._y < top;
        });
    const int radius = booster.Kind == BubbleKind::Energy ? EnergyRadius : 1;
    return AllWhere([=](Cell other) { return RingDistance(other, cell) <= radius; });
}

void Board::DestroyTiles(Cells cells, Cell middle, float at)
{
    ++_outcome._groups;
    std::ranges::sort(cells, {}, [middle](Cell cell) { return std::pair(RingDistance(cell, middle), cell); });
    cells.erase(std::unique(cells.begin(), cells.end()), cells.end());
    for (const Cell cell : cells)
        DestroyBubble(cell, at + RingSeconds * float(RingDistance(cell, middle)));
}

void Board::Uncover(Cell cell, float at)
{
    Place(cell).Cover = CoverType::None;
    _outcome._steps.push_back({What::Changes, cell, At(cell), at});
}

void Board::DestroyBubble(Cell cell, float at)
{
    const TileInfo bubble = At(cell);
    if (bubble.Kind == BubbleKind::None || bubble.Is(BubbleKind::Blocker, BlockerBubbleType::IronBubble))
        return;
    if (bubble.Cover == CoverType::Ice)
        return Uncover(cell, at);
    if (cell._row == 0 && HasLeaf(cell._column)) {
        _leaves[size_t(cell._column)] = false;
        ++State.CollectedLeaves;
        _outcome._steps.push_back({What::LosesLeaf, cell, {BubbleKind::Leaf, 0, {}}, at});
    }
    const Cells selected = bubble.Kind == BubbleKind::Booster ? Selection(cell, {}) : Cells{};
    Take(cell, What::Bursts, at);
    if (!selected.empty())
        DestroyTiles(selected, cell, at);
    if (bubble.Kind != BubbleKind::Color)
        return;
    for (const Cell other : Neighbours(cell))
        if (At(other).Is(BubbleKind::Blocker, BlockerBubbleType::Stone))
            DestroyBubble(other, at);
        else if (At(other).Is(BubbleKind::Blocker, BlockerBubbleType::VoidBubble))
            TurnVoid(other, RandomBubble().Type, at);
}

void Board::TurnVoid(Cell cell, int colour, float at)
{
    Place(cell) = {BubbleKind::Color, colour, {}};
    _outcome._steps.push_back({What::Changes, cell, At(cell), at});
    if (const Cells group = GetMatches(cell); group.size() >= NumBubblesNeededForMatch)
        DestroyTiles(group, cell, at + VoidChainFinishDelay);
}

void Board::Take(Cell cell, What how, float at)
{
    const TileInfo bubble = std::exchange(Place(cell), {});
    State.Score += _bubbleScore;
    State.CollectedCollectables += bubble.Kind == BubbleKind::Collectable;
    if (bubble.Kind == BubbleKind::Color)
        ++State.ExplodedBubbles.at(size_t(bubble.Type));
    for (const Outcome::Step& earlier : _outcome._steps) // earlier changes of this cell must be shown first
        if (earlier._cell == cell)
            at = std::max(at, earlier._at);
    _outcome._steps.push_back({how, cell, bubble, at});
}

void Board::RemoveFloatingGroups()
{
    const Cells held = Spread(AllWhere([](Cell cell) { return cell._row == 0; }), [](TileInfo) { return true; });
    const Cells floating = AllWhere([&](Cell cell) { return !Has(held, cell); });
    _outcome._groups += !floating.empty();
    float at = _outcome.End();
    for (auto cell = floating.rbegin(); cell != floating.rend(); ++cell) {
        const bool sticks = At(*cell).Is(BubbleKind::Blocker, BlockerBubbleType::StickyBubble);
        Take(*cell, sticks ? What::Bursts : What::Falls, at += FloatingIslandsRemovalDelay);
    }
}

}
