#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace ShapeChange {

/// While its object is visible, sends rows of three gates towards the player, faster and faster. Now and then, a
/// diamond comes between two rows.
class Spawner final : public Component {
public:
    float Interval() const { return timeBetweenSpawns; }

private:
    void OnStart() override;
    void OnFrame() override { ShowFirstHelp(); }
    void ShowFirstHelp();
    void Spawn();
    void SpawnToken();

    std::vector<Ref<Object>> obstacles;
    std::vector<Point3> spawnPositions;
    Needed<Object> token;
    float timeBetweenSpawns = 3, timeReduce = 0, minTimeBetweenSpawns = 1;
    int tokenSpawnFrequency = 5; // on average, a diamond comes once in this many rows
    int _rows = 0;
    bool _isFirstRun = false, _hasHopped = false;
    Ref<Object> _firstHelp, _arrows; // _firstHelp is a hand that points to one of the two arrows in _arrows

    DESCRIBE(Spawner, Component, obstacles, spawnPositions, token, timeBetweenSpawns, timeReduce, minTimeBetweenSpawns,
             tokenSpawnFrequency, _firstHelp, _arrows)
};

/// A gate or diamond on its way to the player.
class ObstacleMovement final : public Component {
public:
    int _row = 0;

private:
    void OnStart() override;
    void OnFrame() override;

    float movementSpeed = 0; // not a speed, but the force of the single push that sets the object moving

    DESCRIBE(ObstacleMovement, Component, movementSpeed)
};

}
