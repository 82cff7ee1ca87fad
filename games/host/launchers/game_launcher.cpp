#include "games/host/launchers/game_launcher.h"
#include "engine/storage/settings.h"
#include "engine/ui/input.h"
#include "games/host/game_constants.h"
#include <stdexcept>

using GameConstants::KeyOfGame;

/// How a child who never played the game steers it.
enum class FirstInput : uint8_t { Joystick, Touch };

struct LaunchRules {
    std::string_view _launcher;
    std::string_view _prefix; // of the game's settings
    FirstInput _firstInput;
    bool _severalTouches = false;
    int* _level = nullptr; // where the game keeps the level it plays; it lives on through a restart
};

static constexpr LaunchRules Games[] = {
    {"HillDrivingMenu", "U2D", FirstInput::Touch, true},
    {"MTPMainmenu", "MTP", FirstInput::Touch},
};

const LaunchRules& GameLauncher::Rules() const
{
    for (const LaunchRules& rules : Games)
        if (rules._launcher == GetType()._name)
            return rules;
    throw std::logic_error("no launch rules for " + std::string(GetType()._name));
}

void GameLauncher::OnStart()
{
    const LaunchRules& rules = Rules();
    if (rules._severalTouches)
        Input::AllowSeveralTouches(true);
    if (Object* camera = FindObject(GameConstants::HOST_MAIN_CAMERA))
        camera->Destroy();
    GameConstants::CURRENT_GAME = rules._prefix;
    if (Settings::GetInt(KeyOfGame(GameConstants::FIRST_TIME_USER)) == 0)
        SetPref();
    if (MiniGameHandler::instance()->IsRestart())
        return OnClickStart();

    // The tablet may have passed to another child since: the best score is the one that the school knows.
    const GamePlayParams& start = BaseGameBehaviour::InputParameters();
    Settings::Set(KeyOfGame(GameConstants::HIGHSCORE), start._coinsCollected);
    if (rules._level)
        *rules._level = start._currentLevel;
    StartGame(UIController::Headers::Splash);
}

void GameLauncher::SetPref()
{
    SplashMenuManager::SetPref();
    Settings::Set(KeyOfGame(GameConstants::JOYSTICK_STATUS), Rules()._firstInput == FirstInput::Joystick ? 1 : 0);
    Settings::Set(KeyOfGame(GameConstants::GYRO_STATUS), 0);
}

void GameLauncher::RestartLevel()
{
    if (int* level = Rules()._level)
        --*level; // the game had gone on to the next one
}
