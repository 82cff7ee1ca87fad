#include "handle_soccer_behaviour.h"
#include "games/host/store/game_store.h"

namespace racket_game {

COMPONENT(HandleSoccerBehaviour);

constexpr std::string_view RacketGameWinsKey = "RacketGameWins";
constexpr int CoinsForAWin = 100;

void HandleSoccerBehaviour::OnStart()
{
    // The child may have won games on another tablet. The coins that the school has recorded show how many.
    GameStore::Raise(RacketGameWinsKey, InputParameters()._coinsCollected / CoinsForAWin);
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

/// Despite its name, this class ends the game: a button inside the game can call Exit.
class PlayGame final : public Component {
    void Exit() { Owner().GetAbove<HandleSoccerBehaviour>()->CloseGame(); }

    DESCRIBE(PlayGame, Component, Exit)
};

COMPONENT(PlayGame);

}
