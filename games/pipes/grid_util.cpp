#include "games/pipes/grid_util.h"
#include "engine/scene/data.h"
#include <algorithm>

namespace pipes {

COMPONENT(PipesManager);
COMPONENT(LevelsManager);

const PipesManager* PipesManager::instance() { return Packed<PipesManager>("Games/pipes/made/Pipes"); }

Level& LevelsManager::CreateNewLevel()
{
    levels.emplace_back().cells.resize(size_t(numberOfCols * numberOfRows));
    return levels.back();
}

void LevelsManager::RemoveLevel(int index)
{
    if (index >= 0 && index < int(levels.size()))
        levels.erase(levels.begin() + index);
}

void LevelsManager::RemoveLevels()
{
    levels.clear();
    previousNumberOfRows = numberOfRows;
    previousNumberOfCols = numberOfCols;
}

GridUtil::HashPath GridUtil::FindPath(const GridCells& cells, int fromIndex, int toIndex, int rows, int columns,
                                      bool fillPath)
{
    constexpr struct {
        int _across, _down;
        bool Openings::*_here, Openings::*_there;
    } Sides[] = {{1, 0, &Openings::rightPath, &Openings::leftPath},
                 {-1, 0, &Openings::leftPath, &Openings::rightPath},
                 {0, -1, &Openings::topPath, &Openings::bottomPath},
                 {0, 1, &Openings::bottomPath, &Openings::topPath}};
    HashPath origins;
    if (std::min(fromIndex, toIndex) < 0 || std::max(fromIndex, toIndex) >= rows * columns)
        return origins;
    const auto isOpen = [&](int cell, bool Openings::* side) {
        return GetGridPipe(cells, columns, cell / columns, cell % columns).value_or(Openings()).*side;
    };
    std::vector<int> queue{fromIndex};
    for (size_t next = 0; next < queue.size() && (fillPath || queue[next] != toIndex); ++next)
        for (const auto& side : Sides) {
            const int cell = queue[next], row = cell / columns + side._down, column = cell % columns + side._across;
            const int other = row * columns + column;
            const bool isInside = row >= 0 && row < rows && column >= 0 && column < columns;
            if (isInside && other != fromIndex && isOpen(cell, side._here) && isOpen(other, side._there) &&
                origins.emplace(other, cell).second)
                queue.push_back(other);
        }
    return origins;
}

std::vector<int> GridUtil::GetGridPath(const HashPath& hashPath, int fromIndex, int toIndex)
{
    if (hashPath.empty())
        return {};
    std::vector<int> path{toIndex};
    while (path.front() != fromIndex) {
        if (!hashPath.contains(path.front()))
            return {};
        path.insert(path.begin(), hashPath.at(path.front()));
    }
    return path;
}

std::optional<Openings> GridUtil::GetGridPipe(const GridCells& cells, int columns, int row, int column)
{
    const size_t index = size_t(row * columns + column);
    return index < cells.size() ? cells[index] : std::nullopt;
}

Picture GridUtil::GetPipeSprite(std::string_view identifier)
{
    const PipesManager::Pipe* pipe = GetPipeByIdentifier(identifier);
    return pipe ? pipe->sprite : Picture();
}

const PipesManager::Pipe* GridUtil::GetPipeByIdentifier(std::string_view identifier)
{
    const std::vector<PipesManager::Pipe>& all = PipesManager::instance()->pipes;
    const auto found = std::ranges::find(all, identifier, &PipesManager::Pipe::identifier);
    return found != all.end() ? &*found : nullptr;
}

}
