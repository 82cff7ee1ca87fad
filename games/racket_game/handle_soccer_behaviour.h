#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"

namespace racket_game {

/// The racket game: a start panel and the court. Each game that the child wins is worth 100 coins.
class HandleSoccerBehaviour final : public GameAdapter {
public:
    void StartGame();
    void ExitGameplay();
    void AddGameWon();
    GameResult Result() const override;

private:
    void OnStart() override;

    Needed<Object> SplashPanel, GameplayObject;

    DESCRIBE(HandleSoccerBehaviour, GameAdapter, SplashPanel, GameplayObject, StartGame)
};

}
