#include "handle_soccer_behaviour.h"
#include "games/host/store/game_store.h"

namespace racket_game {

COMPONENT(HandleSoccerBehaviour);

constexpr std::string_view RacketGameWinsKey = "RacketGameWins";
constexpr int CoinsForAWin = 100;

void HandleSoccerBehaviour::OnStart()
{
    GameStore::Raise(RacketGameWinsKey, InputParameters()._coinsCollected / CoinsForAWin); // won on another tablet
    GameAdapter::OnStart();
    if (IsRestart())
        StartGame();
}

void HandleSoccerBehaviour::StartGame()
{
    SplashPanel->Hide();
    GameplayObject->Show();
    SwitchHud();
}

void HandleSoccerBehaviour::ExitGameplay()
{
    GameplayObject->Hide();
    SplashPanel->Show();
    LoadSplashHeader();
}

void HandleSoccerBehaviour::AddGameWon()
{
    GameStore::Add(RacketGameWinsKey, 1);
    ShowScore();
}

GameResult HandleSoccerBehaviour::Result() const { return {GameStore::GetInt(RacketGameWinsKey) * CoinsForAWin}; }

/// Lets a button of the game's own leave the game.
class PlayGame final : public Component {
    void Exit() { Owner().GetAbove<HandleSoccerBehaviour>()->CloseGame(); }

    DESCRIBE(PlayGame, Component, Exit)
};

COMPONENT(PlayGame);

}
