#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"

namespace road_crossing {

class RCGGameController;

/// Shows the splash screen, and then lets the child play one run.
class RCGGameBehaviour final : public GameAdapter {
public:
    GameResult Result() const override;
    void SetupGame(); // called by the splash's button
    void StopGameTimeUp() override;

private:
    void OnStart() override;
    void LeaveFromPlay() override { GameQuit(); }

    Needed<RCGGameController> _gameController; // hidden until the game is set up
    Needed<Object> _splashUI;

    DESCRIBE(RCGGameBehaviour, GameAdapter, _gameController, _splashUI, SetupGame)
};

}
