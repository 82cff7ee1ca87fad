#pragma once
#include "games/host/game_adapter.h"

namespace block_puzzle {

/// The game's side towards the host.
class BlockPuzzleMenuTool final : public GameAdapter {
public:
    GameResult Result() const override { return {GameStore::GetInt(GameConstants::HIGHSCORE)}; }
    void setDifficultyIndex();

    int indexOfDifficulty = 0; // of the pack that the main screen opens in each bundle

private:
    void LeaveFromSplash() override { CloseGame(); }

    DESCRIBE(BlockPuzzleMenuTool, GameAdapter)
};

}
