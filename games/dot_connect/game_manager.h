#pragma once
#include "engine/scene/needed.h"
#include "games/dot_connect/game_grid.h"
#include "games/kit/singleton_component.h"
#include <map>

namespace dotconnect {

/// Knows the packs (sets of levels), the level that is being played, and what the child has reached.
class GameManager final : public PuzzleKit::SingletonComponent<GameManager> {
public:
    void StartLevel(const PackInfo& pack, int level);
    /// Starts the next level of the current pack: the level that follows the most recently completed one. When the game
    /// has just been opened, its difficulty (easy, medium or hard) decides the pack.
    void NextLevel();
    void ReplayLevel() { StartLevel(*_pack, _level->LevelIndex); }
    void LastLevel();
    void ShowHint();
    void GiveHints(int count);
    void IncreaseStarAmount(int count);

    const std::vector<PackInfo>& Packs() const { return bundleInfos.at(0).packInfos; }
    std::vector<LevelData>& LevelDatas(const PackInfo& pack);
    const PackInfo& ActivePackInfo() const { return *_pack; }
    const LevelData& ActiveLevelData() const { return *_level; }
    const SaveData& Progress() const { return _progress; }

    bool IsLevelCompleted(const LevelData& level) const { return StatusOf(level) != SaveData::Unsolved; }
    bool HasEarnedStar(const LevelData& level) const { return StatusOf(level) == SaveData::Starred; }
    bool IsLevelLocked(const LevelData& level) const;
    bool IsPackLocked(const PackInfo& pack) const;
    int GetNumCompletedLevels(const PackInfo& pack) const { return _progress.LastCompleted(pack.packId) + 1; }
    float GetPackProgress(const PackInfo& pack) const;

    Event<> LevelStarted, StarsIncreased;

private:
    void Initialize() override;
    void OnPause() override { _progress.Save(); }
    void OnDisable() override { _progress.Save(); }
    void OnActiveLevelComplete(int moves);
    void ShowPopup();
    void ShowAmounts();
    int PackIndex() const;
    int LastIndex() const { return 10 * PackIndex() + 10; }
    int NextIndex() const;
    std::string HighestKey() const;
    SaveData::Status StatusOf(const LevelData& level) const;

    std::vector<BundleInfo> bundleInfos;
    int startingHints = 0, numLevelsForGift = 5, numLevelsBetweenAds = 0, startingStars = 0;
    bool unlockAllPacks = false, unlockAllLevels = false, freeHints = false;
    Needed<GameGrid> gameGrid;
    Needed<Text> hintAmountText, curntlvl, _starAmountText;
    Needed<Object> lastLevelButton, nextLevelButton;

    std::map<std::string, std::vector<LevelData>> _levelsOfPacks;
    Maybe<const PackInfo> _pack;
    Maybe<LevelData> _level;
    SaveData _progress;
    Ref<Job> _comingPopup;

    DESCRIBE(GameManager, SingletonComponent<GameManager>, bundleInfos, startingHints, numLevelsForGift,
             numLevelsBetweenAds, startingStars, unlockAllPacks, unlockAllLevels, freeHints, gameGrid, hintAmountText,
             curntlvl, _starAmountText, lastLevelButton, nextLevelButton, NextLevel, LastLevel, ShowHint, GiveHints)
};

}
