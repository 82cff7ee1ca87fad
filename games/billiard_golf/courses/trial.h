#pragma once
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "games/billiard_golf/game_manager.h"
#include "games/billiard_golf/player_controller.h"

namespace BilliardGolf {

/// A course by itself, with the game's own physics but without the app around it, for trying out shots.
class Trial {
public:
    explicit Trial(const LevelData& level)
    {
        _game = Copy(*Packed("Games/billiard_golf/Workshop"), nullptr).Get<BilliardGolf_GameManager>();
        _game->CreateLevel(level);
        _tee = _game->Ball()->Owner().Position();
    }
    ~Trial() { _game->Destroy(); }

    bool Wins(Shot shot) const
    {
        _game->SetGameState(GameState::Prepare);
        _game->Ball()->PutAt(_tee);
        World::Frame(0.04);
        _game->SetGameState(GameState::Playing);
        const Point way = DirectionOf(shot.degrees);
        _game->Ball()->Shoot({way._x, 0, way._y}, shot.power);
        for (int steps = 0; steps < 1000 && _game->GetGameState() == GameState::Playing; ++steps)
            World::Frame(0.02);
        return _game->GetGameState() == GameState::PreFinish;
    }

private:
    Ref<BilliardGolf_GameManager> _game;
    Point3 _tee;
};

}
