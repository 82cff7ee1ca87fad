#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_launcher.h"
#include "games/match_kit/lives_system.h"
#include "games/puzzle_match/coins_system.h"
#include "games/puzzle_match/rules/level.h"

namespace PuzzleMatchConstant {
inline ThisSitting<int> CURRENT_LEVEL; // counted from 0
}

namespace puzzle_match {

using namespace PuzzleMatchConstant;

inline constexpr std::string_view HighestLevelKey = "PuzzleMatchHighestlevel";

inline std::string StockKey(BoosterType type) { return "num_boosters_" + std::to_string(int(type)); }

class PuzzleMatchMainMenu final : public GameLauncher {
public:
    std::optional<Level> LoadLevelData(int number) const; // levels are numbered from 1
    int LevelCount() const { return int(levelsFile.size()); }
    void StartGame(UIController::Headers scene) override;

    GameConfiguration Configuration;
    Ref<CoinsSystem> coinsSystem;

private:
    LaunchRules Rules() const override;
    void OnCreate() override;

    std::vector<TextFile> levelsFile;
    TextFile gameConfig;
    Needed<match_kit::LivesSystem> livesSystem;

    DESCRIBE(PuzzleMatchMainMenu, GameLauncher, levelsFile, gameConfig, livesSystem, coinsSystem)
};

}
