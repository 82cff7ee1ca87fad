#pragma once
#include "engine/scene/needed.h"
#include "games/rocket_run/rr_constants.h"

class GameAdapter;

namespace rocket_run {

class Player;

/// Describes objects that are scattered over a band. (The bands are horizontal strips of the space through which the
/// rocket flies.) Each band gets `_number` copies of the same object, chosen at random from _prefabs.
struct Scatter {
    std::vector<Ref<Object>> _prefabs;
    int _number = 1;
    Point _size{1, 1};     // the smallest and the largest size
    bool _isSmall = false; // true: the rocket smashes the copies and flies on
    bool _mirrors = false; // true: about half of the copies are mirrored
    DESCRIBE_RECORD(Scatter, _prefabs, _number, _size, _isSmall, _mirrors)
};

/// Fills space with bands of obstacles above and below the rocket, and begins and ends a run.
class RRGameManager final : public Singleton<RRGameManager> {
public:
    void InitObstacles(); // replaces all obstacles
    void MakeNextObstacleGroup(float y, bool hasEnemies);

    // If resetScore is true, begins a run with no points. If it is false, the child plays on with the same score, among
    // new obstacles.
    void NewGame(bool resetScore);
    void ResetScene(); // ends the run, and shows a popup with the score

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

/// A band of obstacles. When it is far above or below the camera, it makes a new band on the other side and disappears.
class ObstaclesGroup final : public Component {
    void OnFrame() override;

    DESCRIBE(ObstaclesGroup, Component)
};

}
