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
    void AnimateTo(Point3 place, Action finished); // takes it out of the maze and of physics
    bool IsOut() const { return _isOut; }
    void HearCollision(const Contact& contact) override;

    int LevelObjIndex = 0;

private:
    bool _isOut = false;
    DESCRIBE(Sphere, Component)
};

/// One side of the shell around a maze. Reports each of that maze's balls once, when it comes out.
class OutsideCollider final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

    int LevelObjIndex = 0;
    Event<Sphere*> OnSphereCollided;

    DESCRIBE(OutsideCollider, Component)
};

/// Walls that turn between two invisible plates, in a shell that doesn't turn.
class Maze final : public Component {
public:
    void Build(const MazeWalls& walls, float halfDepth, int index, Material* looks);
    Object& MainLevelObject() const { return *_mainLevelObject; } // what turns, with the balls in it

    Event<Sphere*> _sphereExited;

private:
    void AddWalls(const MazeWalls& walls, float halfDepth, Material* looks);
    void AddFloor(const MazeWalls& walls, float halfDepth);
    void AddShell(float outside, int index);

    Needed<Object> _mainLevelObject, _walls, _floor;
    DESCRIBE(Maze, Component, _mainLevelObject, _walls, _floor)
};

}
