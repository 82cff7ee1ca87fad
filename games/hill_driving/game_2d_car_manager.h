#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "games/hill_driving/hills/checkpoints.h"

namespace engine {
class Animator;
class Slider;
class Text;
}

namespace hill_driving {

class CarController;
class Pause_2DRace;

/// Controls one run along one road: counts distance, coins and fuel, and ends the run.
class Game2DCarManager final : public Component {
public:
    static inline Ref<Game2DCarManager> Instance; // the current run

    void AddCoin(int value);
    void AddFuel(float value); // sets the fuel to this value instead of adding it; a full tank is 100
    void StartDead();          // ends the run if the driver's head is still on the ground after 3 seconds
    void StartFuelFinish();
    void StopCar();
    float Fuel() const { return TotalFuel; }
    int LastCheckpoint() const { return _checkpoints.Last(); }

    bool isDead = false; // the driver's head touches the ground
    bool Started = false;
    float FuelVal = 0.3f; // fuel used every FuelTime seconds; the car's upgrades change it

private:
    void OnCreate() override;
    void OnStart() override { Start(Begin()); }
    void OnFrame() override;
    Routine Begin();
    Routine TestHead();
    Routine ShowAward(int coins);
    void UseFuel();
    void ShowFuel();
    void ShowDistance(float x);
    void TestCheckpoints(float x);
    void CompleteLevel();
    void GameIsOver();

    Needed<Text> DistanceTXT, CoinTXT, FuelTXT, LastRecord;
    Needed<Slider> FuelSlider, DitanceSlider;
    Needed<Object> coinAwardedBox;
    Needed<Text> awardedText;
    Needed<Animator> awardAnimator;
    Needed<Pause_2DRace> PauseCanvas;
    std::vector<Ref<Object>> AllTerrains, AllCoinsSpawners, AllFuelSpawners, AllSkies; // one for each road
    Clip trackMusic, coinSfx;

    float TotalFuel = 100, FuelTime = 0.17f;
    float levelLength = 3700;
    int winnerAwardedCoins = 30000;
    int Coins = 0; // collected in this run
    float DistanceTemp = 0;
    Ref<CarController> _car;
    Ref<Job> _headTest, _award;
    Checkpoints _checkpoints{0};

    DESCRIBE(Game2DCarManager, Component, DistanceTXT, CoinTXT, FuelTXT, LastRecord, FuelSlider, DitanceSlider,
             coinAwardedBox, awardedText, awardAnimator, PauseCanvas, AllTerrains, AllCoinsSpawners, AllFuelSpawners,
             AllSkies, trackMusic, coinSfx, TotalFuel, FuelTime, levelLength, winnerAwardedCoins)
};

}
