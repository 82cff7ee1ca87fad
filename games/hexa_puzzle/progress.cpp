#include "games/hexa_puzzle/progress.h"
#include "engine/storage/json.h"
#include "games/host/store/game_store.h"
#include <algorithm>
#include <sstream>

namespace hexa_puzzle {

static std::string KeyOf(GameMode mode) { return "gameProgress_" + std::string(EnumName(mode)); }

static std::vector<std::string> CellsOf(const std::string& row)
{
    std::vector<std::string> cells;
    std::istringstream stream(row);
    for (std::string cell; std::getline(stream, cell, ',');)
        cells.push_back(cell);
    return cells;
}

void ProgressData::RecordBoard(const GamePlay& board)
{
    gridData.assign(board.allRows.size(), "");
    allBombInfo.clear();
    for (const Block* cell : board.allCells) {
        std::string& row = gridData.at(size_t(cell->RowId));
        row +=
            std::string(row.empty() ? "" : ",") + (cell->isAvailable() ? "True-" : "False-") + cell->assignedSpriteTag;
        if (cell->thisBomb)
            allBombInfo.push_back({cell->RowId, cell->ColumnId, cell->thisBomb->remainingCounter});
    }
}

void ProgressData::RestoreBoard(GamePlay& board) const
{
    for (size_t row = 0; row < std::min(gridData.size(), board.allRows.size()); ++row) {
        const std::vector<std::string> cells = CellsOf(gridData.at(row));
        for (size_t i = 0; i < std::min(cells.size(), board.allRows[row].size()); ++i)
            if (!cells[i].starts_with("True-"))
                board.allRows[row][i]->PlaceBlock(cells[i].substr(cells[i].find('-') + 1));
    }
    for (const BombInfo& bomb : allBombInfo)
        for (Block* cell : board.allCells)
            if (cell->RowId == bomb.rowId && cell->ColumnId == bomb.columnId && !cell->thisBomb)
                board.PlaceBomb(*cell, bomb.remainCounter);
}

std::optional<ProgressData> GameProgressTracker::GetGameProgress(GameMode mode)
{
    ProgressData progress;
    if (!FromJson(GameStore::GetText(KeyOf(mode)), progress))
        return {};
    for (const std::string& row : progress.gridData)
        for (const std::string& cell : CellsOf(row))
            if (cell.find('-') == cell.npos)
                return {};
    return progress;
}

void GameProgressTracker::SaveProgress(GameMode mode, const ProgressData& progress)
{
    GameStore::Set(KeyOf(mode), ToJson(progress, {._compact = true}));
}

void GameProgressTracker::DeleteProgress(GameMode mode) { GameStore::Delete(KeyOf(mode)); }

}
