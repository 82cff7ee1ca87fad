#pragma once
#include "games/host/store/game_constants.h"
#include "games/shoot_theball/saves.h"

namespace STBConstant {
inline constexpr int TOTAL_LEVELS = 10;
inline ThisSitting<int> CURRENT_LEVEL;
}

namespace shoot_theball {

using namespace STBConstant;

/// Levels up to this one are open. The school gets this number as the game's coins.
inline int HighestLevel() { return GameStore::GetInt(GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL)); }

/// Has the records of all levels.
class LevelManager final : public Singleton<LevelManager> {
public:
    Maybe<LevelNode> getLevelNode(int levelIndex);
    void UpdateLevelNode(int levelIndex, const LevelNode& result);
    void unLockLevel(int levelIndex);
    void unLockNextLevel() { unLockLevel(getNextLevelIndex()); }
    int getNextLevelIndex() const { return *CURRENT_LEVEL + 1; }
    int getLastLevelIndex() const; // the last open one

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
