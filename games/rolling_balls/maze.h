#pragma once
#include "engine/draw/material.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "games/rolling_balls/maze_walls.h"

namespace rolling_balls {

class Sphere final : public Component, public HearsCollision {
public:
    void ResetObj();
    void SetMaterial(Material* material);
    void AnimateTo(Point3 place, Action finished); // moves the ball there; it no longer collides or falls
    bool IsOut() const { return _isOut; }
    void HearCollision(const Contact& contact) override;

    int LevelObjIndex = 0;

private:
    bool _isOut = false;
    DESCRIBE(Sphere, Component)
};

/// An invisible wall outside a maze. It raises an event for each ball that comes out of the maze.
class OutsideCollider final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

    int LevelObjIndex = 0;
    Event<Sphere*> OnSphereCollided;

    DESCRIBE(OutsideCollider, Component)
};

/// A maze. Its walls turn between two invisible plates, which hold the balls in. The OutsideColliders around it don't
/// turn.
class Maze final : public Component {
public:
    void Build(const MazeWalls& walls, float halfDepth, int index, Material* looks);
    // The object that turns, with the walls and the balls in it.
    Object& MainLevelObject() const { return *_mainLevelObject; }

    Event<Sphere*> _sphereExited;

private:
    void AddWalls(const MazeWalls& walls, float halfDepth, Material* looks);
    void AddFloor(const MazeWalls& walls, float halfDepth);
    void AddShell(float outside, int index);

    Needed<Object> _mainLevelObject, _walls, _floor;
    DESCRIBE(Maze, Component, _mainLevelObject, _walls, _floor)
};

}
