#include "games/airplane_side_scroller/side_flight_level.h"
#include "games/host/game_launcher.h"
#include <algorithm>

namespace airplane_side_scroller {

class ASCsplashmanager final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = "ASC", ._firstInput = FirstInput::Touch, ._highest = Highest::Level};
    }

    void OnRestart() override
    {
        After(1, [this] { OnClickStart(); });
    }

    void StartGame(UIController::Headers scene) override
    {
        const bool isPlay = scene == UIController::Headers::GamePlay;
        UIController::_uiController->IsPause = !isPlay;
        Time::PhysicsStep = isPlay ? 0.005f : 0.02f;
        Time::MostInAFrame = isPlay ? 0.05f : 0.1f;
        GameLauncher::StartGame(scene);
        if (isPlay)
            OpenStage();
    }

    /// Opens the stored level. The school sends its number when the game starts, and winning a level raises the number
    /// by 1. If the child replays the level, UIController::ReplayLevel lowers the number again.
    void OpenStage() const
    {
        const int stored = GameStore::GetInt(GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL));
        SideFlightGameController& game = *SideFlightGameController::instance();
        game._currentLvl = std::clamp(stored, 1, SideFlightGameController::Levels);
        game._level = _stages.at(size_t(game._currentLvl - 1));
        game._level->Show();
    }

    std::vector<Ref<SideFlightLevel>> _stages;

    DESCRIBE(ASCsplashmanager, GameLauncher, _stages)
};
COMPONENT(ASCsplashmanager);

}
