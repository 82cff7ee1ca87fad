#pragma once
#include "games/host/game_adapter.h"

namespace block_puzzle {

/// Connects the game to the host, the app around the games.
class BlockPuzzleMenuTool final : public GameAdapter {
public:
    GameResult Result() const override { return {GameStore::GetInt(GameConstants::HIGHSCORE)}; }
    void setDifficultyIndex();

    int indexOfDifficulty = 0; // 0 easy, 1 medium, 2 hard; the main screen opens the pack with this index

private:
    void LeaveFromSplash() override { CloseGame(); }

    DESCRIBE(BlockPuzzleMenuTool, GameAdapter)
};

}
