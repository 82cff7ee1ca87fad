#pragma once
#include "games/dot_connect/game_grid.h"
#include "games/host/store/game_constants.h"
#include <map>

namespace dotconnect {

/// The packs, which level is played, and what the child has reached.
class GameManager final : public Singleton<GameManager> {
public:
    void StartLevel(const PackInfo& pack, int level);
    void NextLevel(); // the one after the last that was completed, in the pack of the host's difficulty
    void LastLevel();
    void ShowHint();
    void GiveHints(int count);

    const std::vector<PackInfo>& Packs() const { return bundleInfos.front().packInfos; }
    std::vector<LevelData>& LevelDatas(const PackInfo& pack);
    const LevelData& ActiveLevelData() const { return *_level; }
    const SaveData& Progress() const { return _progress; }

    bool IsLevelCompleted(const LevelData& level) const { return StatusOf(level) != SaveData::Unsolved; }
    bool HasEarnedStar(const LevelData& level) const { return StatusOf(level) == SaveData::Starred; }
    bool IsLevelLocked(const LevelData& level) const;
    bool IsPackLocked(const PackInfo& pack) const;
    int GetNumCompletedLevels(const PackInfo& pack) const { return _progress.LastCompleted(pack.packId) + 1; }
    float GetPackProgress(const PackInfo& pack) const;

private:
    void OnCreate() override;
    void OnPause() override { _progress.Save(); }
    void OnDisable() override { _progress.Save(); }
    void OnActiveLevelComplete(int moves);
    void ShowPopup(bool hasNext);
    void ShowAmounts();
    SaveData::Status StatusOf(const LevelData& level) const;

    std::vector<BundleInfo> bundleInfos;
    int startingHints = 0, numLevelsForGift = 5, numLevelsBetweenAds = 0, startingStars = 0;
    bool unlockAllPacks = false, unlockAllLevels = false, freeHints = false;
    Ref<GameGrid> gameGrid;
    Ref<Text> hintAmountText, curntlvl, _starAmountText;
    Ref<Object> lastLevelButton, nextLevelButton;

    std::map<std::string, std::vector<LevelData>> _levelsOfPacks;
    const PackInfo* _pack = nullptr;
    LevelData* _level = nullptr;
    SaveData _progress;
    Ref<Job> _comingPopup;

    DESCRIBE(GameManager, Singleton<GameManager>, bundleInfos, startingHints, numLevelsForGift, numLevelsBetweenAds,
             startingStars, unlockAllPacks, unlockAllLevels, freeHints, gameGrid, hintAmountText, curntlvl,
             _starAmountText, lastLevelButton, nextLevelButton, NextLevel, LastLevel, ShowHint, GiveHints)
};

}
