#include "games/hexa_puzzle/game_play.h"
#include "engine/motion/tween.h"
#include "games/hexa_puzzle/profile.h"
#include <algorithm>
#include <fmt/format.h>
#include <utility>

namespace hexa_puzzle {

COMPONENT(GamePlay);

void GamePlay::GenerateBoard(const GameModeSettings& settings)
{
    const int rows = settings.Rows(), half = (rows + 1) / 2;
    ResetGame();
    // How far a block may be from the middle of a cell and still land there. Small fingers are not exact, so this is as
    // far as the cell's corners.
    _reach = 0.58f * (settings.blockWidth + settings.blockSpace);
    allRows = columnsL = columnsR = std::vector<Line>(size_t(rows));
    for (int row = 0; row < rows; ++row) {
        const int count = row < half ? half + row : rows - 1 - row + half;
        for (int column = 0; column < count; ++column) {
            Block& cell = *Copy(*blockTemplate, &Owner()).Get<Block>();
            cell.Owner()._name = std::string_view(fmt::format("block-{}{}", row, column));
            cell.Owner().SetAnchored(settings.PlaceOf(row, rows, column, count));
            cell.Owner().SetSize({settings.blockWidth, settings.blockHeight});
            cell.RowId = row;
            cell.ColumnId = column;
            cell.ColumnIdL = row < half ? column : column + row + 1 - half;
            cell.ColumnIdR = (row < half ? count : rows) - 1 - column;
            for (Line* line : {&allCells, &allRows[size_t(row)], &columnsL[size_t(cell.ColumnIdL)],
                               &columnsR[size_t(cell.ColumnIdR)]})
                line->push_back(&cell);
        }
    }
}

void GamePlay::ResetGame()
{
    for (Block* cell : std::exchange(allCells, {}))
        cell->Destroy();
    allRows = columnsL = columnsR = {};
    _previewed.clear();
}

Line GamePlay::EmptyCells() const
{
    Line empty = allCells;
    std::erase_if(empty, [](const Block* cell) { return !cell->isAvailable(); });
    return empty;
}

Line GamePlay::CellsUnder(const std::vector<Point>& blocks) const
{
    Line cells;
    for (const Point place : blocks) {
        const auto distance = [place](const Block* cell) { return Distance(cell->Owner().Anchored(), place); };
        const auto nearest = std::ranges::min_element(allCells, {}, distance);
        if (nearest == allCells.end() || distance(*nearest) > _reach || !(*nearest)->isAvailable() ||
            std::ranges::count(cells, *nearest) > 0)
            return {};
        cells.push_back(*nearest);
    }
    return cells;
}

bool GamePlay::FitsSomewhere(const std::vector<Point>& blocks) const
{
    return std::ranges::any_of(EmptyCells(), [&](const Block* cell) {
        std::vector<Point> moved = blocks;
        for (Point& place : moved)
            place += cell->Owner().Anchored() - blocks.front();
        return !CellsUnder(moved).empty();
    });
}

std::vector<Line> GamePlay::LinesCompletedBy(const Line& cells) const
{
    const auto isNew = [&](const Block* cell) { return std::ranges::count(cells, cell) > 0; };
    const auto isFilled = [&](const Block* cell) { return !cell->isAvailable() || isNew(cell); };
    std::vector<Line> lines;
    for (const std::vector<Line>* family : {&allRows, &columnsL, &columnsR})
        for (const Line& line : *family)
            if (std::ranges::any_of(line, isNew) && std::ranges::all_of(line, isFilled))
                lines.push_back(line);
    return lines;
}

void GamePlay::Preview(const Line& cells, std::string_view spriteTag)
{
    Line shown = cells;
    for (const Line& line : LinesCompletedBy(cells))
        shown.insert(shown.end(), line.begin(), line.end());
    if (shown == _previewed)
        return;
    for (Block* cell : std::exchange(_previewed, shown))
        cell->Reset();
    for (Block* cell : shown)
        cell->Preview(spriteTag);
}

int GamePlay::Land(const Line& cells, std::string_view spriteTag)
{
    const std::vector<Line> lines = LinesCompletedBy(cells);
    Preview(cells, spriteTag);
    _previewed.clear(); // the next preview mustn't reset these cells: they are filled or cleared now
    for (Block* cell : cells)
        cell->PlaceBlock(spriteTag);
    for (const Line& line : lines)
        ClearAllBlocks(line);
    AudioController::PlayLineBreak(int(lines.size()));
    return int(lines.size());
}

void GamePlay::ClearAllBlocks(const Line& line) const
{
    const int count = int(line.size()), middle = (count + 1) / 2;
    for (int i = 0; i < count; ++i) {
        const int turn = !_clearsFromTheMiddle ? i : i < middle ? middle - 1 - i : i - middle;
        line[size_t(i)]->Clear(0.03f * float(turn));
    }
}

void GamePlay::PlaceBomb(Block& cell, int counter)
{
    cell.thisBomb = Copy(*bombTemplate, &cell.Owner()).Get<Bomb>();
    cell.thisBomb->SetCounter(counter);
    cell.thisBomb->Owner().SetScale(0);
    Tween::ScaleTo(cell.thisBomb->Owner(), 1, 0.25f).Ease(Ease::CubicIn);
}

}
