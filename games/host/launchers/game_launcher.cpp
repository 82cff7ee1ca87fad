#include "games/host/launchers/game_launcher.h"
#include "engine/storage/settings.h"
#include "games/host/game_constants.h"
#include "games/host/launchers/game_counters.h"
#include <stdexcept>

using GameConstants::KeyOfGame;

/// How a child who never played the game steers it.
enum class FirstInput : uint8_t { Unsaid, Joystick, Touch };

/// What the game keeps as its highest level at a fresh start.
enum class Highest : uint8_t { AsItWas, Level, Coins };

struct LaunchRules {
    std::string_view _launcher;
    std::string_view _prefix; // of the game's settings
    FirstInput _firstInput = FirstInput::Unsaid;
    Highest _highest = Highest::AsItWas;
    int* _level = nullptr;   // takes the level that the child has reached
    bool _stepsBack = false; // the game raises it before the child says "again"
    int* _coins = nullptr;
};

using enum FirstInput;
static constexpr LaunchRules Games[] = {
    {"ColorSortMainMenu", "ColorSort", Joystick, Highest::AsItWas, &ColorSortConstants::CURRENT_LEVEL, true},
    {"DotConnectSplash", "dcG"},
    {"EggSplashManager", "EU", Unsaid, Highest::Level},
    {"FindGameMenuManager", "FTD", Unsaid, Highest::AsItWas, &FTDConstant::CURRENT_LEVEL, true},
    {"followmumsplash", "fm"},
    {"FrogTapSplash", "PR", Joystick},
    {"HexapuzzleSplash", "HPG"},
    {"HLPsplash", "HLP", Touch, Highest::AsItWas, &HLPConstant::CURRENT_LEVEL},
    {"HOGMainMenu", "HOG", Joystick},
    {"HSMainMenu", "HS", Unsaid, Highest::AsItWas, &HSConstant::CURRENT_LEVEL, true, &HSConstant::SCORE},
    {"MTPMainmenu", "MTP", Touch},
    {"PRSplashManager", "PR", Joystick},
    {"RollingBallsSplash", "RB", Unsaid, Highest::Level},
    {"shoottheballsplash", "STB", Touch, Highest::Coins},
    {"WaveShooterMenu", "SAS"},
    {"SpeederRunMenu", "SRG", Joystick},
    {"SubmarineSplashManager", "SM", Touch},
    {"HillDrivingMenu", "U2D", Touch},
};

const LaunchRules& GameLauncher::Rules() const
{
    const std::string_view name = GetType()._name;
    for (const LaunchRules& rules : Games)
        if (name.ends_with(rules._launcher)) // behind its area
            return rules;
    throw std::logic_error("no launch rules for " + std::string(name));
}

void GameLauncher::OnStart()
{
    if (Object* camera = FindObject(GameConstants::HOST_MAIN_CAMERA))
        camera->Destroy();
    GameConstants::CURRENT_GAME = Rules()._prefix;
    if (Settings::GetInt(KeyOfGame(GameConstants::FIRST_TIME_USER)) == 0)
        SetPref();
    if (MiniGameHandler::instance()->IsRestart())
        return OnClickStart();
    TakeFromHost();
    StartGame(UIController::Headers::Splash);
}

/// The tablet may have passed to another child since: what counts is what the school knows of this one.
void GameLauncher::TakeFromHost() const
{
    const LaunchRules& rules = Rules();
    const GamePlayParams& start = BaseGameBehaviour::InputParameters();
    Settings::Set(KeyOfGame(GameConstants::HIGHSCORE), start._coinsCollected);
    if (rules._highest != Highest::AsItWas)
        Settings::Set(KeyOfGame(GameConstants::HIGHEST_LEVEL),
                      rules._highest == Highest::Level ? start._currentLevel : start._coinsCollected);
    if (rules._level)
        *rules._level = start._currentLevel;
    if (rules._coins)
        *rules._coins = start._coinsCollected;
}

void GameLauncher::SetPref()
{
    SplashMenuManager::SetPref();
    const FirstInput input = Rules()._firstInput;
    if (input == Unsaid)
        return;
    Settings::Set(KeyOfGame(GameConstants::JOYSTICK_STATUS), input == Joystick ? 1 : 0);
    Settings::Set(KeyOfGame(GameConstants::GYRO_STATUS), 0);
}

void GameLauncher::RestartLevel()
{
    if (Rules()._stepsBack)
        --*Rules()._level;
}
