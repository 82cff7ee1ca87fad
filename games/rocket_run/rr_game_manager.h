#pragma once
#include "engine/scene/needed.h"
#include "games/rocket_run/rr_constants.h"

class GameAdapter;

namespace rocket_run {

class Player;

/// What to put into each band, a horizontal strip of obstacles: `_number` copies of one of the templates.
struct Scatter {
    std::vector<Ref<Object>> _prefabs;
    int _number = 1;
    Point _size{1, 1};     // from, to
    bool _isSmall = false; // the rocket can smash it
    bool _mirrors = false; // half of them are mirrored
    DESCRIBE_RECORD(Scatter, _prefabs, _number, _size, _isSmall, _mirrors)
};

/// Fills space with bands of things above and below the rocket, and begins and ends a run.
class RRGameManager final : public Singleton<RRGameManager> {
public:
    void InitObstacles(); // replaces all obstacles
    void MakeNextObstacleGroup(float y, bool hasEnemies);

    void NewGame(bool resetScore); // false: the run goes on, in a new field
    void ResetScene();             // the run is over: a popup with the score follows

private:
    void OnFrame() override;
    Object& MakeObstacle(const Object& prefab, Object& parent, float y) const;
    void Fill(Object& group, const Scatter& scatter) const;
    void ResetField();

    Needed<GameAdapter> _behaviour;
    Needed<Player> _player;
    Needed<Object> _groupParent;
    std::vector<Scatter> _contents;
    Scatter _shadows, _enemies;

    DESCRIBE(RRGameManager, Singleton<RRGameManager>, _behaviour, _player, _groupParent, _contents, _shadows, _enemies,
             NewGame, ResetScene)
};

/// A band. When it falls behind, a new one is made on the other side of the camera.
class ObstaclesGroup final : public Component {
    void OnFrame() override;

    DESCRIBE(ObstaclesGroup, Component)
};

}
