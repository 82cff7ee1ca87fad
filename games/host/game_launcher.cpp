#include "games/host/game_launcher.h"

using GameConstants::KeyOfGame;

void GameLauncher::OnCreate()
{
    const LaunchRules rules = Rules();
    GameConstants::CURRENT_GAME = rules._prefix;
    if (rules._hasFirstRun && GameStore::GetInt(KeyOfGame(GameConstants::FIRST_TIME_USER)) == 0)
        SetPref();
}

void GameLauncher::OnStart()
{
    if (Object* camera = FindObject(GameConstants::HOST_MAIN_CAMERA))
        camera->Destroy();
    if (BaseGameBehaviour::IsRestart())
        return OnRestart();
    TakeFromHost();
    StartGame(UIController::Headers::Splash);
}

void GameLauncher::TakeFromHost()
{
    const LaunchRules rules = Rules();
    const GamePlayParams& start = BaseGameBehaviour::InputParameters();
    if (rules._highscoreIsCoins)
        GameStore::Set(KeyOfGame(GameConstants::HIGHSCORE), start._coinsCollected);
    if (rules._highest != Highest::AsItWas)
        GameStore::Set(KeyOfGame(GameConstants::HIGHEST_LEVEL),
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
    if (input == FirstInput::Unsaid)
        return;
    GameStore::Set(KeyOfGame(GameConstants::JOYSTICK_STATUS), input == FirstInput::Joystick ? 1 : 0);
    GameStore::Set(KeyOfGame(GameConstants::GYRO_STATUS), 0);
}

void GameLauncher::StartAt(int level)
{
    *Rules()._level = level;
    OnClickStart();
}

void GameLauncher::RestartLevel()
{
    if (const LaunchRules rules = Rules(); rules._stepsBack)
        --*rules._level;
}
