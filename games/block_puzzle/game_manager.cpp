#include "games/block_puzzle/game_manager.h"
#include "core/extensions/collections.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "games/block_puzzle/menu_tool.h"
#include <algorithm>
#include <fmt/format.h>

namespace block_puzzle {

COMPONENT(Bundles);
COMPONENT(GameManager);

const std::vector<LevelData>& PackInfo::LevelDatas() const
{
    for (size_t i = levelDatas.size(); i < levelFiles.size(); ++i) {
        LevelData& level = levelDatas.emplace_back();
        level.PackId = packId;
        level.LevelIndex = int(i);
        std::string text;
        const std::string file = std::string(PackedFolder) + std::string(levelFiles[i].ToText());
        if (!Files::Read(file, text) || !level.ParseLevelFile(text))
            LogError("{} is no level", file);
    }
    return levelDatas;
}

// ---- locks ----

bool GameManager::IsPackLocked(const PackInfo& pack) const
{
    return !unlockAllPacks && pack.unlockType == PackUnlockType::Coins && !unlockedPacks.contains(pack.packId);
}

bool GameManager::IsLevelLocked(const LevelData& level) const
{
    return !unlockAllLevels && level.LevelIndex > CompletedLevels(level.PackId);
}

int GameManager::CompletedLevels(const std::string& packId) const
{
    const auto last = packLastCompletedLevel.find(packId);
    return last == packLastCompletedLevel.end() ? 0 : last->second + 1;
}

bool GameManager::TryUnlockPackWithCoins(const PackInfo& pack)
{
    if (!CurrencyManager::Instance()->TrySpend(Coins, pack.unlockCoinsAmount))
        return false;
    unlockedPacks.insert(pack.packId);
    return true;
}

// ---- the level in play ----

/// The saved progress, without anything that doesn't fit this level.
LevelSaveData GameManager::ProgressIn(const LevelData& level) const
{
    LevelSaveData progress{level.timestamp, std::vector<std::optional<CellPos>>(level.shapes.size()), {}};
    const auto found = levelSaveDatas.find(level.Id());
    if (found == levelSaveDatas.end() || found->second.timestamp != level.timestamp)
        return progress;
    const LevelSaveData& saved = found->second;
    for (size_t i = 0; i < level.shapes.size(); ++i) {
        const auto place = i < saved.placedCellPositions.size() ? saved.placedCellPositions[i] : std::nullopt;
        if (place && CanPlace(level, progress, i, *place))
            progress.placedCellPositions[i] = place;
        if (std::ranges::count(saved.hintsPlaced, int(i)) > 0)
            progress.hintsPlaced.push_back(int(i));
    }
    return progress;
}

void GameManager::StartLevel(const PackInfo& pack, const LevelData& level)
{
    Stop(_popup);
    ActivePackInfo = &pack;
    ActiveLevelData = &level;
    ActiveLevelSaveData = ProgressIn(level);
    LevelStarted.Raise();
}

bool GameManager::IsActiveLevelComplete() const
{
    return std::ranges::all_of(ActiveLevelSaveData.placedCellPositions,
                               [](const auto& cell) { return cell.has_value(); });
}

void GameManager::SetShapePlaced(size_t shapeIndex, std::optional<CellPos> cell)
{
    ActiveLevelSaveData.placedCellPositions[shapeIndex] = cell;
    IsActiveLevelComplete() ? ActiveLevelComplete() : KeepProgress();
}

std::optional<size_t> GameManager::TryUseHint()
{
    std::vector<size_t> candidates;
    for (size_t i = 0; i < ActiveLevelData->shapes.size(); ++i)
        if (ActiveLevelSaveData.placedCellPositions[i] != ActiveLevelData->shapes[i].Anchor() &&
            std::ranges::count(ActiveLevelSaveData.hintsPlaced, int(i)) == 0) // nobody pays twice for one hint
            candidates.push_back(i);
    if (candidates.empty() || IsActiveLevelComplete() ||
        (!freeHints && !CurrencyManager::Instance()->TrySpend(Coins, hintCoinCost)))
        return {};
    const size_t shape = GetRandom(candidates);
    ActiveLevelSaveData.hintsPlaced.push_back(int(shape));
    KeepProgress();
    return shape;
}

void GameManager::ResetActiveLevel()
{
    levelSaveDatas.erase(ActiveLevelData->Id());
    StartLevel(*ActivePackInfo, *ActiveLevelData);
}

void GameManager::NextLevel()
{
    if (const size_t next = size_t(ActiveLevelData->LevelIndex) + 1; next < ActivePackInfo->LevelDatas().size())
        StartLevel(*ActivePackInfo, ActivePackInfo->LevelDatas().at(next));
}

void GameManager::ActiveLevelComplete()
{
    const int index = ActiveLevelData->LevelIndex;
    if (index >= CompletedLevels(ActivePackInfo->packId)) {
        packLastCompletedLevel[ActivePackInfo->packId] = index;
        if (numLevelsForGift != 0 && (index + 1) % numLevelsForGift == 0) {
            CurrencyManager::Instance()->Give(Coins, numCoinsPerGift);
            SoundManager::Instance()->Play("gift-awarded", 0.5f);
        }
    }
    levelSaveDatas.erase(ActiveLevelData->Id());
    SoundManager::Instance()->Play("level-completed");
    BaseGameBehaviour::KeepResult(GameStore::Add(GameConstants::HIGHSCORE, 10));
    Get<BlockPuzzleMenuTool>()->ShowScore();
    _popup = After(levelCompletePopUpDelay, [this] { ShowHostPopup(); });
    ActiveLevelCompleted.Raise();
}

void GameManager::ShowHostPopup()
{
    constexpr int LastWithNext = 8;
    const AfterRound buttons{._again = [this] { ResetActiveLevel(); }, ._next = [this] { NextLevel(); }};
    if (ActiveLevelData->LevelIndex <= LastWithNext)
        Get<BlockPuzzleMenuTool>()->ShowLevelComplete(3, buttons);
    else
        Get<BlockPuzzleMenuTool>()->ShowLastLevelComplete(buttons);
}

// ---- the save file ----

struct SavedLevel {
    std::string timestamp, placed_cell_positions;
    std::vector<int> hints_placed;
    DESCRIBE_RECORD(SavedLevel, timestamp, placed_cell_positions, hints_placed)
};
struct SavedLevelEntry {
    std::string id;
    SavedLevel data;
    DESCRIBE_RECORD(SavedLevelEntry, id, data)
};
struct SavedPack {
    std::string pack_id;
    int last_completed_level = 0;
    DESCRIBE_RECORD(SavedPack, pack_id, last_completed_level)
};
struct SavedGame {
    std::vector<std::string> unlocked_packs;
    std::vector<SavedPack> last_completed;
    std::vector<SavedLevelEntry> level_save_datas;
    DESCRIBE_RECORD(SavedGame, unlocked_packs, last_completed, level_save_datas)
};

constexpr CellPos InTheTray{-1, -1};

std::string GameManager::Save() const
{
    SavedGame saved{{unlockedPacks.begin(), unlockedPacks.end()}, {}, {}};
    for (const auto& [pack, level] : packLastCompletedLevel)
        saved.last_completed.push_back({pack, level});
    for (const auto& [id, progress] : levelSaveDatas) {
        std::string places;
        for (const std::optional<CellPos>& place : progress.placedCellPositions) {
            const CellPos cell = place.value_or(InTheTray);
            places += fmt::format("{}{},{}", places.empty() ? "" : ",", cell.x, cell.y);
        }
        saved.level_save_datas.push_back({id, {progress.timestamp, places, progress.hintsPlaced}});
    }
    return ToJson(saved);
}

void GameManager::Load(std::string_view json)
{
    SavedGame saved;
    if (!FromJson(json, saved))
        return;
    unlockedPacks = {saved.unlocked_packs.begin(), saved.unlocked_packs.end()};
    for (const BundleInfo& bundle : BundleInfos())
        for (const PackInfo& pack : bundle.packInfos)
            if (const auto found = std::ranges::find(saved.last_completed, pack.packId, &SavedPack::pack_id);
                found != saved.last_completed.end())
                packLastCompletedLevel[pack.packId] =
                    std::clamp(found->last_completed_level, -1, int(pack.levelFiles.size()) - 1);
    for (const auto& [id, data] : saved.level_save_datas) {
        LevelSaveData& progress = levelSaveDatas[id] = {data.timestamp, {}, data.hints_placed};
        const std::vector<int> numbers = ReadNumbers(data.placed_cell_positions).value_or(std::vector<int>());
        for (size_t i = 0; i + 1 < numbers.size(); i += 2) {
            const CellPos cell{numbers[i], numbers[i + 1]};
            progress.placedCellPositions.push_back(cell == InTheTray ? std::nullopt : std::optional(cell));
        }
    }
}

}
