#include "handle_cue_ball_behaviour.h"
#include "engine/device/device.h"

namespace CueSports {

COMPONENT(HandleCueBallBehaviour);

constexpr std::string_view CueBilliardScore = "CueBilliardScore"; // matches won

void HandleCueBallBehaviour::OnCreate()
{
    instance = this;
    GameAdapter::OnCreate();
}

void HandleCueBallBehaviour::OnStart()
{
    Device::SetAwake(true);                                                      // children think long about a shot
    GameStore::Raise(CueBilliardScore, InputParameters()._coinsCollected / 100); // won on another tablet
    gamesWon = GameStore::GetInt(CueBilliardScore);
    GameAdapter::OnStart();
}

// ---- matches ----

void HandleCueBallBehaviour::DestroyMatch()
{
    if (currentGameplayObject)
        currentGameplayObject->Destroy();
}

void HandleCueBallBehaviour::LoadGame(const Ref<Object>& match, std::string_view mode)
{
    DestroyMatch();
    MainMenu->Hide();
    currentGameplayObject = &Copy(*match, &Owner());
    currentGameplayObject->Show();
    CurrentGameMode = mode;
}

void HandleCueBallBehaviour::RestartGame()
{
    if (CurrentGameMode == "8Ball")
        Load8BallGame();
}

void HandleCueBallBehaviour::LoadMainMenu()
{
    DestroyMatch();
    MainMenu->Show();
}

void HandleCueBallBehaviour::AddGameWon()
{
    GameStore::Set(CueBilliardScore, ++gamesWon);
    Keep();
    ShowScore();
}

}
