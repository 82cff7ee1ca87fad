#include "games/car_racing/game_manager.h"
#include "engine/ui/input.h"
#include "games/host/ui_controller.h"
#include <algorithm>

namespace CarGame {

COMPONENT(GameManager);
COMPONENT(RacePositionManager);
COMPONENT(UCGTutorialManager);

void GameManager::OnCreate()
{
    Singleton::OnCreate();
    if (GlobalData->selectedCar) {
        if (player)
            player->Destroy();
        player = Copy(*GlobalData->selectedCar, &Owner()).Get<CarController>();
    } else if (!player) {
        Log("You have not assigned the player in the GameManager inspector!");
        Log("auto assigning car instance to GameManager...");
        player = FindTagged("Car")->Get<CarController>();
        player->Owner().SetParent(&Owner(), Keep::World);
    }
    if (!_playerStartPosition)
        return Log("No Player Start pos assigned, will try to use default player car position if possible");
    player->Owner().SetWorldPosition(_playerStartPosition->WorldPosition());
    player->Owner().SetWorldRotation(_playerStartPosition->WorldRotation());
}

void GameManager::OnStart()
{
    hudManager->SetLapCounterUI(1, totalLaps);
    if (hudManager->HasCountDown())
        Start(hudManager->StartRaceCountDown([this] { isGameInPlay = true; }));
    else
        isGameInPlay = true;
}

void GameManager::OnPhysicsStep()
{
    const Driving wish = Get<InputManager>()->Read();
    if (player->IsShown())
        player->UpdateMovement(isGameInPlay ? wish : Driving{._axis = wish._axis});
}

void GameManager::PlayCollectSound() const { AudioController::Current().PlayClip(_collectSound); }

void GameManager::DoLapComplete(const CarController& car, int lap)
{
    if (&car != player.Get())
        return;
    if (lap >= 2)
        AudioController::Current().PlayClip(_lapCompleteSound);
    if (lap <= totalLaps)
        hudManager->SetLapCounterUI(lap, totalLaps);
    else if (!isRaceOver)
        AllLapsComplete();
}

void GameManager::AllLapsComplete()
{
    isRaceOver = true;
    const int place = player->currentRacePosition;
    UIController& host = *UIController::_uiController;
    Log(place == 1 ? "Player has won the race" : "opponent has won the race");
    if (place != 1)
        return host.OpenPopup(GamePopups::GameOver, place);
    AudioController::Current().PlayVictoryMsg();
    host.CreateCustomPopup({._score = place}, 0);
    Time::Scale = 0;
}

void RacePositionManager::OnFrame()
{
    const GameManager& race = *Get<GameManager>();
    if (race.isRaceOver)
        return;
    const int pathLength = int(_trackPathHolder->path.size());
    std::vector<int> orders;
    for (const Ref<CarController>& car : race.carsInRace)
        orders.push_back(_trackPathHolder->NearestTo(car->Place()) + car->currentLap * pathLength);
    for (size_t i = 0; i < orders.size(); ++i)
        race.carsInRace[i]->currentRacePosition =
            1 + int(std::ranges::count_if(orders, [&](int order) { return order > orders[i]; }));
    race.hudManager->SetRacePositionUI(race.player->currentRacePosition, int(orders.size()));
}

/// The child can also follow the tutorial with the keyboard: the key for the gas counts like the gas button.
void UCGTutorialManager::OnFrame()
{
    if (CurrentTutorialCount < TutorialCount && Input::RawStick()._y == 1)
        IncreaseCount();
}

void UCGTutorialManager::OnCreate()
{
    _Myinstance = this;
    if (GameStore::GetInt(GameConstants::KeyOfGame(GameConstants::TUTORIAL)) != 1)
        return;
    CurrentTutorialCount = TutorialCount;
    HintPointers->Hide();
    Start(StartCountDown());
}

}
