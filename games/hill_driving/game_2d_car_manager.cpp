#include "games/hill_driving/game_2d_car_manager.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "engine/ui/input.h"
#include "engine/ui/slider.h"
#include "games/hill_driving/car/car_controller.h"
#include "games/hill_driving/car_setup.h"
#include "games/hill_driving/menu_tools.h"
#include "games/hill_driving/pause_2d_race.h"
#include "games/hill_driving/shop/stored.h"
#include "games/host/screens/game_headers.h"
#include "games/host/store/game_constants.h"
#include "shell/screens/ui_manager.h"

namespace hill_driving {

COMPONENT(Game2DCarManager);

// ---- the beginning ----

void Game2DCarManager::OnCreate()
{
    Instance = this;
    UIManager::DestroyUI<SplashHeader>();
    const size_t road = Stored::Index(Stored::SelectedLevel, AllTerrains.size());
    for (const auto* parts : {&AllTerrains, &AllCoinsSpawners, &AllFuelSpawners, &AllSkies})
        parts->at(road)->Show();
    _checkpoints = Checkpoints(int(road));
    LastRecord->SetNumber(_checkpoints.Last());
    DistanceTXT->SetShown(Stored::Is(Stored::ShowDistance));
}

Routine Game2DCarManager::Begin()
{
    GameAudio().PlayMusic(trackMusic);
    co_await EndOfFrame();
    _car = FirstInScene<UpgradeLoader>()->Body().Get<CarController>();
    Started = true;
    Every(FuelTime, FuelTime, [this] { UseFuel(); });
}

// ---- under way ----

void Game2DCarManager::OnFrame()
{
    if (IsDevelopersKeyDown('F'))
        AddFuel(100);
    if (!Started || !_car)
        return;
    const float x = _car->Owner().WorldPosition()._x;
    TestCheckpoints(x);
    if (x >= DistanceTemp)
        ShowDistance(x);
    if (x >= levelLength && Time::Scale != 0)
        CompleteLevel();
}

void Game2DCarManager::ShowDistance(float x)
{
    DistanceTemp = x;
    DistanceTXT->SetNumber(int(x));
    DitanceSlider->SetSilently(x);
}

void Game2DCarManager::TestCheckpoints(float x)
{
    // The car can pass the last two checkpoints in the same frame, because their ranges overlap.
    while (const Checkpoint* passed = _checkpoints.Pass(x)) {
        AddCoin(passed->_award);
        Stop(_award);
        _award = Start(ShowAward(passed->_award));
        LastRecord->SetNumber(passed->_number);
        BaseGameBehaviour::KeepResult(passed->_number);
        if (passed == std::end(AllCheckpoints) - 1) {
            AddCoin(winnerAwardedCoins);
            StopCar();
        }
    }
}

Routine Game2DCarManager::ShowAward(int coins)
{
    coinAwardedBox->Show();
    awardedText->SetNumber(coins);
    awardAnimator->SetBool("Award", true);
    co_await Seconds(3);
    awardAnimator->SetBool("Award", false);
    co_await Seconds(3);
    coinAwardedBox->Hide();
}

void Game2DCarManager::AddCoin(int value)
{
    if (Stored::Is(Stored::CoinAudio))
        GameAudio().PlayPrimarySFXSound(coinSfx);
    Coins += value;
    GameStore::Add(Stored::Coins, value);
    CoinTXT->SetNumber(Coins);
}

// ---- fuel ----

void Game2DCarManager::AddFuel(float value)
{
    GameAudio().PlayPrimarySFXSound(coinSfx);
    TotalFuel = value;
    ShowFuel();
}

void Game2DCarManager::UseFuel()
{
    if (!Started)
        return;
    TotalFuel -= FuelVal;
    ShowFuel();
    if (TotalFuel < 0)
        StartFuelFinish();
}

void Game2DCarManager::ShowFuel()
{
    FuelSlider->SetSilently(TotalFuel);
    if (TotalFuel >= 0)
        FuelTXT->SetNumber(int(TotalFuel));
}

// ---- the end of the run ----

void Game2DCarManager::StartFuelFinish()
{
    if (TotalFuel < 0)
        GameIsOver();
}

void Game2DCarManager::StartDead()
{
    Stop(_headTest); // an earlier test may still be waiting
    _headTest = Start(TestHead());
}

Routine Game2DCarManager::TestHead()
{
    co_await Seconds(3);
    if (isDead)
        GameIsOver();
}

void Game2DCarManager::StopCar()
{
    if (_car)
        _car->StopEngine();
}

void Game2DCarManager::GameIsOver()
{
    if (!Started)
        return;
    Started = false;
    _car->GasBrakeRelease();
    _car->Silence();
    GameAudio().StopMusic();
    if (auto game = FirstInScene<MenuTools>())
        game->ShowGameOver(Coins, {._again = [this] { PauseCanvas->Retry(); }});
}

void Game2DCarManager::CompleteLevel()
{
    Started = false;
    StopCar();
    if (auto game = FirstInScene<MenuTools>())
        game->ShowLevelComplete(3, {._again = [this] { PauseCanvas->Retry(); }});
}

}
