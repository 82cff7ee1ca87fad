#pragma once
#include "engine/core.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/scene/needed.h"

namespace tube_race {

class Car;

/// Moves along its own z axis, and turns with the car's steering.
class BasicMovement final : public Component {
public:
    float _movespeed = 0;
    float _rotateSpeed = 0; // degrees a second, in a tube of 36 segments

private:
    void OnFrame() override;
    void CheckRotate(const Car& car);
    bool _lamp = false; // turns about x instead of z

    DESCRIBE(BasicMovement, Component, _movespeed, _rotateSpeed, _lamp)
};

/// Keeps two pieces of the tube, with their gates and obstacles: the one under the car and the next.
class WorldGenerator final : public Component {
public:
    Object* GetWorldPiece() const { return _pieces[0].Get(); }
    void DestroyAllWorlds();
    /// A strip without obstacles, the free way, winds along the wall. Returns where it is at this z: degrees around the
    /// axis.
    float FreeWayAt(float z) const;
    int Segments() const { return std::max(int(_dimensions._x), 4); } // with fewer than 4, it would be no tube

    Needed<Car> _car;

private:
    void OnStart() override;
    void OnLateFrame() override;
    Object& CreateCylinder(Point3 place, Turn turn);
    Mesh Generate(Object& piece);
    Point3 WallAt(int around, int along);
    bool IsUpright(int around) const;
    float FromFreeWay(Point3 place) const; // degrees
    void CreateItem(Object& piece, Point3 place, int around);
    void LineFreeWay(Object& piece, Point3 place);
    void UpdateAllItems() const;
    int Rings() const { return int(_dimensions._y); }
    float PieceLength() const;

    Needed<Object> _piece; // copied for each piece: a solid and a mesh collider
    float _scale = 1;
    Point _dimensions; // segments around, rings along
    float _perlinScale = 0, _waveHeight = 0;
    float _offset = 0, _randomness = 0; // shift of the noise that shapes the bumps, and its growth with each piece
    int _startTransitionLength = 1;     // rings over which the last piece's shape changes into the new one's
    float _globalSpeed = 0;
    Ref<BasicMovement> _lampMovement;

    std::vector<Ref<Object>> _obstacles, _flowers;
    Ref<Object> _gate;
    int _startObstacleChance = 1, _obstacleChanceAcceleration = 0; // 1 in this many corners of the mesh has an item
    int _densestChance = 5;                                        // _startObstacleChance falls no further
    int _gateChance = 1;                                           // 1 in this many items is a gate
    float _clearStart = 0;                                         // no obstacles up to here
    float _showItemDistance = 0, _shadowHeight = 0;

    int _count = 0;
    std::vector<Point> _beginPoints; // the last ring so far
    Ref<Object> _pieces[2];

    DESCRIBE(WorldGenerator, Component, _car, _piece, _scale, _dimensions, _perlinScale, _waveHeight, _offset,
             _randomness, _startTransitionLength, _globalSpeed, _lampMovement, _obstacles, _flowers, _gate,
             _startObstacleChance, _obstacleChanceAcceleration, _densestChance, _gateChance, _clearStart,
             _showItemDistance, _shadowHeight)
};

}
