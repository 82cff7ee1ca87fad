#pragma once
#include "engine/scene/needed.h"
#include "games/block_puzzle/level_data.h"
#include "games/block_puzzle/puzzle_kit.h"
#include <map>
#include <set>

namespace block_puzzle {

enum class PackUnlockType : uint8_t { None, Coins };
DESCRIBE_ENUM(PackUnlockType, None, Coins)

struct PackInfo {
    const std::vector<LevelData>& LevelDatas() const; // reads the levels from their files at the first call

    std::string packId, packName, packDescription;
    Picture _picture;
    PackUnlockType unlockType{};
    int unlockCoinsAmount = 0;
    std::vector<TextFile> levelFiles;
    mutable std::vector<LevelData> levelDatas;
    DESCRIBE_RECORD(PackInfo, packId, packName, packDescription, _picture, unlockType, unlockCoinsAmount, levelFiles)
};

/// A group of packs, which are sets of levels. It has nothing to do with the zip files that the app calls bundles.
struct BundleInfo {
    std::string bundleName;
    std::vector<PackInfo> packInfos;
    DESCRIBE_RECORD(BundleInfo, bundleName, packInfos)
};

class Bundles final : public Component {
public:
    std::vector<BundleInfo> bundleInfos;

private:
    DESCRIBE(Bundles, Component, bundleInfos)
};

/// Manages locks, gifts and hints, and the level that is being played.
class GameManager final : public SaveableManager<GameManager> {
public:
    const std::vector<BundleInfo>& BundleInfos() const { return _bundles->bundleInfos; }
    bool IsPackLocked(const PackInfo& pack) const;
    bool IsLevelLocked(const LevelData& level) const;
    int CompletedLevels(const std::string& packId) const;
    [[nodiscard]] bool TryUnlockPackWithCoins(const PackInfo& pack);

    void StartLevel(const PackInfo& pack, const LevelData& level);
    void SetShapePlaced(size_t shapeIndex, std::optional<CellPos> cell);
    bool IsActiveLevelComplete() const;
    /// Buys a hint that shows where one of the shapes belongs. Returns the index of this shape, or nothing if no hint
    /// is left or the child has too few coins.
    std::optional<size_t> TryUseHint();
    void ResetActiveLevel();
    void NextLevel();

    Maybe<const PackInfo> ActivePackInfo;
    Maybe<const LevelData> ActiveLevelData;
    LevelSaveData ActiveLevelSaveData;
    int hintCoinCost = 0;
    bool unlockAllPacks = false, unlockAllLevels = false, freeHints = false;

    Event<> LevelStarted, ActiveLevelCompleted;

private:
    std::string_view SaveId() const override { return "game"; }
    std::string Save() const override;
    void Load(std::string_view json) override;
    LevelSaveData ProgressIn(const LevelData& level) const;
    void KeepProgress() { levelSaveDatas[ActiveLevelData->Id()] = ActiveLevelSaveData; }
    void ActiveLevelComplete();
    void ShowHostPopup();

    Needed<Bundles> _bundles;
    int numLevelsForGift = 0, numCoinsPerGift = 0;
    float levelCompletePopUpDelay = 1;
    std::set<std::string> unlockedPacks;
    std::map<std::string, int> packLastCompletedLevel;
    std::map<std::string, LevelSaveData> levelSaveDatas;
    Ref<Job> _popup;

    DESCRIBE(GameManager, SaveableManager<GameManager>, _bundles, numLevelsForGift, numCoinsPerGift, hintCoinCost,
             unlockAllPacks, unlockAllLevels, freeHints, levelCompletePopUpDelay)
};

}
