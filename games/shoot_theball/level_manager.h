#pragma once
#include "games/host/store/game_constants.h"
#include "games/shoot_theball/saves.h"

namespace STBConstant {
inline constexpr int TOTAL_LEVELS = 10;
inline ThisSitting<int> CURRENT_LEVEL;
}

namespace shoot_theball {

using namespace STBConstant;

/// Returns the highest level that is open, counted from 0. This is also the result that the game reports to the school.
inline int HighestLevel() { return GameStore::GetInt(GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL)); }

/// Keeps the records of all levels, which say whether a level is locked.
class LevelManager final : public Singleton<LevelManager> {
public:
    Maybe<LevelNode> getLevelNode(int levelIndex);
    void UpdateLevelNode(int levelIndex, const LevelNode& result);
    void unLockLevel(int levelIndex);
    void unLockNextLevel() { unLockLevel(getNextLevelIndex()); }
    int getNextLevelIndex() const { return *CURRENT_LEVEL + 1; }
    // Returns the last level that is unlocked in the records. The game itself uses HighestLevel() instead.
    int getLastLevelIndex() const;

    void PauseGame() { SetRunning(false); }
    void ResumeGame() { SetRunning(true); }

private:
    void OnCreate() override;
    void SetRunning(bool running);

    std::vector<LevelNode> _levels;
    int _mainMenuIndex = 0;
    DESCRIBE(LevelManager, Singleton<LevelManager>, _levels, _mainMenuIndex, unLockNextLevel, PauseGame, ResumeGame)
};

}
