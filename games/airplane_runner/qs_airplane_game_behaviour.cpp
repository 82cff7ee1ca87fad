#include "games/airplane_runner/qs_airplane_game_behaviour.h"
#include "engine/storage/json.h"
#include "engine/ui/input.h"
#include "games/airplane_runner/qs_game_manager.h"
#include "games/airplane_runner/screens.h"
#include "games/host/screens/count_down.h"
#include "shell/screens/ui_manager.h"

namespace airplane_runner {

COMPONENT(QSAirplaneGameBehaviour);

void QSAirplaneGameBehaviour::OnStart()
{
    if (Object* camera = FindObject(GameConstants::HOST_MAIN_CAMERA))
        camera->Destroy();
    if (IsRestart())
        return StartGame();
    // The child may have reached a higher score on another device.
    GameStore::Raise(QSConstants::HIGH_SCORE, InputParameters()._coinsCollected);
    _splash->Show();
}

void QSAirplaneGameBehaviour::StartGame()
{
    _splash->Hide();
    UIManager::DestroyUI<SplashHeader>();
    StopWatchWidget();
    QSGameManager::SetCameraProp();
    Log("_difficultyLevel : {}", EnumName(_difficultyLevel));
    Log("Spawn Interval : {}", SpawnIntervalValue(int(_difficultyLevel)));
    SetUpGame();
}

void QSAirplaneGameBehaviour::SetUpGame()
{
    if (!Utilities::GetIntPrefData(QSConstants::TUTORIAL_STATUS))
        return CountDownToPlay();
    const auto finish = While(this, [this] { FinishTutorial(); });
    UIManager::LoadUI<SkipTutorial>(true).Show(finish, Colour{1, 1, 1});
    _tutorial->Show(finish);
}

void QSAirplaneGameBehaviour::FinishTutorial()
{
    if (!_tutorial->IsShown())
        return;
    _tutorial->Hide();
    UIManager::DestroyUI<SkipTutorial>();
    GameStore::Set(QSConstants::TUTORIAL_STATUS, 1);
    CountDownToPlay();
}

void QSAirplaneGameBehaviour::CountDownToPlay()
{
    const auto play = [this] {
        UIManager::DestroyUI<CountDown>();
        Flight()._startGame = true;
        PopulateCommonUI();
    };
    Sounds().BgMusicGamePlay();
    UIManager::LoadUI<CountDown>(true).Show(3, While(this, play));
}

void QSAirplaneGameBehaviour::PopulateCommonUI()
{
    _gameHeader = &UIManager::LoadUI<GameHeader>(true);
    _gameHeader->Populate({}, std::to_string(InputParameters()._coinsCollected), While(this, [this] { OnClickQuit(); }),
                          While(this, [this] { OnClickSetting(); }));
}

void QSAirplaneGameBehaviour::ShowScore(int score)
{
    if (_gameHeader)
        _gameHeader->SetScore(score);
}

// ---- the end ----

void QSAirplaneGameBehaviour::StopGameTimeUp()
{
    if (Flight().IsOver())
        return;
    Flight()._deadPlayer = Flight()._gameTimeUp = true;
    BaseGameBehaviour::StopGameTimeUp();
}

void QSAirplaneGameBehaviour::Finish(int best)
{
    ClearAway();
    GameFinish(best);
}

void QSAirplaneGameBehaviour::Restart()
{
    ClearAway();
    MiniGameHandler::instance()->RestartLevel();
}

void QSAirplaneGameBehaviour::clearAllGeneratedObjects()
{
    while (_generated->ChildCount() > 0)
        _generated->Child(0).Destroy();
}

// ---- obstacles, enemies and pickups ----

void QSAirplaneGameBehaviour::OnPhysicsStep()
{
    if (!Flight().IsPlaying() || Time::Now() < _nextSpawn)
        return;
    CreateObstacle();
    CreateEnemy();
    _nextSpawn = Time::Now() + SpawnIntervalValue(int(_difficultyLevel));
}

void QSAirplaneGameBehaviour::CreateObstacle()
{
    Copy(*_rocks, _generated.Get());
    if (++_countObstacles < _createCoinsAfterNObstacles || !Random::Chance(0.5f) || !_rockDown)
        return;
    const Point place{_rockDown->WorldPosition()._x, Owner().WorldPosition()._y};
    if (Random::Chance(0.25f)) {
        for (const float further : {0.f, 1.f, 2.f})
            Scatter(*_coins, place + Point{further, 0});
    } else {
        Scatter(*_coins, place);
        CreateHealtAndPowerUp(place);
    }
}

void QSAirplaneGameBehaviour::CreateHealtAndPowerUp(Point place)
{
    if (Random::Chance(0.15f))
        Scatter(*_healts, place);
    else if (Random::Chance(0.15f))
        Scatter(*_powerUps, place);
}

void QSAirplaneGameBehaviour::Scatter(const Object& pickup, Point place)
{
    CopyTo(pickup, _generated.Get(), place + Point{Random::Number(1.5f, 5.5f), Random::Number(-2.5f, 2.5f)});
}

void QSAirplaneGameBehaviour::CreateEnemy()
{
    if (Random::Chance(0.25f))
        Copy(*_enemies, _generated.Get());
}

}
