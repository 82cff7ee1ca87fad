#include "templates/questions/matching/maze.h"
#include "core/extensions/collections.h"
#include "engine/core.h"
#include <algorithm>

namespace matching {

int StepsBetween(Cell a, Cell b) { return std::abs(a._row - b._row) + std::abs(a._column - b._column); }

static bool Holds(const Corridor& corridor, Cell cell) { return std::ranges::count(corridor, cell) > 0; }

/// Picks one row in each band of rows, so that the items keep their distance.
static std::vector<int> SelectRows(int pairs)
{
    const int band = Maze::Rows / pairs;
    std::vector<int> rows;
    for (int i = 0; i < pairs; ++i)
        rows.push_back(i * band + Random::Whole(0, band - 2));
    return rows;
}

static bool IsDeadEnd(const Corridor& corridor, Cell cell)
{
    if (cell._column == 1 || cell._column == Maze::LastColumn)
        return false;
    const int across = Holds(corridor, cell + Left) + Holds(corridor, cell + Right);
    const int upright = Holds(corridor, cell + Top) + Holds(corridor, cell + Bottom);
    return across + upright == 1 && (upright || (cell._row > 0 && cell._row < Maze::Rows - 1));
}

static void Prune(Corridor& corridor)
{
    for (bool again = true; again;) {
        const Corridor before = corridor;
        again = std::erase_if(corridor, [&before](Cell cell) { return IsDeadEnd(before, cell); }) > 0;
    }
}

/// Cuts out every part of the corridor that leads back to a tile already passed. Thin() can leave such loops.
static Corridor WithoutLoops(const Corridor& corridor)
{
    Corridor way;
    for (const Cell cell : corridor) {
        way.erase(std::ranges::find(way, cell), way.end());
        way.push_back(cell);
    }
    return way;
}

Maze::Maze(int pairs)
{
    const bool evenPath = Random::Whole(0, 2) == 0;
    _selectedStartRows = SelectRows(pairs);
    _selectedEndRows = Shuffled(SelectRows(pairs));
    for (int first = 0; first < pairs; ++first) {
        _isPath[Index(FirstItem(first))] = true;
        for (int second = 0; second < pairs; ++second)
            if (Corridor corridor = DrawPath(FirstItem(first), SecondItem(second), evenPath); first == second)
                _correctPaths.push_back(std::move(corridor));
    }
    Thin();
    std::ranges::for_each(_correctPaths, Prune);
}

/// In a maze, corridors go up or down either only in even columns or only in odd columns. Two vertical corridors
/// therefore never lie directly side by side.
Corridor Maze::DrawPath(Cell source, Cell target, bool evenPath)
{
    int turn = Random::Whole(1, LastColumn);
    if ((turn % 2 == 0) != evenPath)
        turn = turn + 1 == LastColumn ? LastColumn - 2 : turn + 1;

    Corridor corridor;
    for (Cell at = source; at != target;) {
        const bool turns = at._column == turn && at._row != target._row;
        at = at + (!turns ? Right : at._row < target._row ? Bottom : Top);
        _isPath[Index(at)] = true;
        corridor.push_back(at);
    }
    return corridor;
}

/// Where two corridors run side by side, leads the upper one through the lower one.
void Maze::Thin()
{
    Corridor marked;
    for (int row = 0; row < Rows - 1; ++row)
        for (int column = 1; column < LastColumn; ++column) {
            const Cell cell{row, column}, below = cell + Bottom;
            const bool isBlock = std::ranges::all_of(std::array{cell + Left, cell, cell + Right}, [this](Cell each) {
                return IsPath(each) && IsPath(each + Bottom);
            });
            if (!isBlock || (IsPath(cell + Top) && !Holds(marked, cell + Top)))
                continue;
            marked.push_back(cell);
            for (Corridor& corridor : _correctPaths)
                if (const auto at = std::ranges::find(corridor, cell); at != corridor.end())
                    corridor.insert(corridor.erase(at), {below + Left, below, below + Right});
        }
    for (const Cell cell : marked)
        _isPath[Index(cell)] = false;
}

bool Maze::IsInside(Cell cell)
{
    return cell._row >= 0 && cell._row < Rows && cell._column >= 0 && cell._column < Columns;
}

std::optional<int> Maze::PairAt(Cell cell) const
{
    for (int pair = 0; pair < Pairs(); ++pair)
        if (cell == FirstItem(pair) || cell == SecondItem(pair))
            return pair;
    return {};
}

Corridor Maze::CorrectPath(int pair) const
{
    Corridor way = WithoutLoops(_correctPaths[size_t(pair)]);
    std::ranges::reverse(way);
    way.push_back(FirstItem(pair));
    return way;
}

std::optional<Cell> Maze::Occupy(int rows, int columns)
{
    constexpr int Tries = 60;
    for (int attempt = 0; attempt < Tries; ++attempt) {
        // The outer columns belong to the items.
        const Cell corner{Random::Whole(0, Rows - rows + 1), Random::Whole(1, Columns - columns)};
        Corridor ground;
        for (int i = 0; i < rows * columns; ++i)
            ground.push_back(corner + Cell{i / columns, i % columns});
        if (std::ranges::any_of(ground, [this](Cell cell) { return IsPath(cell) || _isOccupied[Index(cell)]; }))
            continue;
        for (const Cell cell : ground)
            _isOccupied[Index(cell)] = true;
        return corner;
    }
    return {};
}

}
