#include "games/puzzle_match/launcher.h"
#include "core/extensions/collections.h"
#include "games/match_kit/file_utils.h"
#include "games/match_kit/goal_views.h"

namespace puzzle_match {

using namespace match_kit;

/// The end of a level: its buttons hand over to the host.
class EndGamePopup final : public LevelPopup {
    static UIController& Host() { return *UIController::_uiController; }
    void OnQuitButtonPressed()
    {
        Host().OnQuitFunctions();
        Host().GameFinish(GameStore::GetInt(HighestLevelKey));
    }
    void NextLevel()
    {
        Host().OnQuitFunctions();
        MiniGameHandler::instance()->RestartLevel();
    }
    void OnReplayButtonPressedOnlose() { NextLevel(); }
    void OnReplayButtonPressed()
    {
        GameStore::Add(HighestLevelKey, -1);
        FirstInScene<PuzzleMatchMainMenu>()->RestartLevel();
        NextLevel();
    }

    DESCRIBE(EndGamePopup, LevelPopup, OnQuitButtonPressed, NextLevel, OnReplayButtonPressed,
             OnReplayButtonPressedOnlose)
};

COMPONENT(PuzzleMatchMainMenu);
COMPONENT(EndGamePopup);
COMPONENT(CoinsSystem);

LaunchRules PuzzleMatchMainMenu::Rules() const
{
    return {._prefix = "PuzzleMatch", ._level = &*CURRENT_LEVEL, ._stepsBack = true};
}

void PuzzleMatchMainMenu::OnCreate()
{
    GameLauncher::OnCreate();
    Configuration = FileUtils::LoadJsonFile<GameConfiguration>(gameConfig.ToText()).value_or(GameConfiguration());
    const auto setIfMissing = [](std::string_view key, int value) {
        GameStore::Set(key, GameStore::GetInt(key, value));
    };
    setIfMissing(CoinsSystem::Key, Configuration.initialCoins);
    setIfMissing("notifications_enabled", 1);
    for (int type = 0; type < BoosterKinds; ++type)
        setIfMissing(StockKey(BoosterType(type)), Configuration.BoosterAmount(BoosterType(type)));
    livesSystem->SetUp(Configuration.maxLives, Configuration.timeToNextLife);
}

void PuzzleMatchMainMenu::StartGame(UIController::Headers scene)
{
    *CURRENT_LEVEL = NearestPlace(*CURRENT_LEVEL, levelsFile.size());
    GameLauncher::StartGame(scene);
}

std::optional<Level> PuzzleMatchMainMenu::LoadLevelData(int number) const
{
    const std::string_view name = levelsFile.at(size_t(NearestPlace(number - 1, levelsFile.size()))).ToText();
    std::optional<Level> level = FileUtils::LoadJsonFile<Level>(name);
    if (!level || level->IsPlayable())
        return level;
    LogError("{}: a level needs width × height tiles and a colour", name);
    return std::nullopt;
}

}
