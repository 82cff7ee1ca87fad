#include "games/block_puzzle/menu_tool.h"
#include "games/host/game_launcher.h"

namespace block_puzzle {

/// Shows the splash screen even after a restart of the game. Replaying a level needs no restart.
class BlockPuzzleSplashManager final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "BP", ._firstInput = FirstInput::Touch}; }
    void OnRestart() override { StartGame(UIController::Headers::Splash); }
    void OnClickStart() override
    {
        GameLauncher::OnClickStart();
        Get<BlockPuzzleMenuTool>()->setDifficultyIndex();
        Get<BlockPuzzleMenuTool>()->SwitchHud();
    }

    DESCRIBE(BlockPuzzleSplashManager, GameLauncher)
};

COMPONENT(BlockPuzzleSplashManager);
COMPONENT(BlockPuzzleMenuTool);

void BlockPuzzleMenuTool::setDifficultyIndex()
{
    if (_difficultyLevel >= Difficulty::Easy && _difficultyLevel <= Difficulty::Hard)
        indexOfDifficulty = int(_difficultyLevel);
}

}
