#pragma once
#include "engine/core.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/scene/needed.h"

namespace tube_race {

class Car;

/// Moves its object along the object's own z axis, and turns it when the car steers.
class BasicMovement final : public Component {
public:
    float _movespeed = 0;
    // How fast the object turns when the car steers fully, in degrees a second. This value is for a tube with 36
    // segments around its axis. A tube with more segments is wider, and turns more slowly.
    float _rotateSpeed = 0;

private:
    void OnFrame() override;
    void CheckRotate(const Car& car);
    bool _lamp = false; // true for a lamp: lamps turn around their x axis, everything else around its z axis

    DESCRIBE(BasicMovement, Component, _movespeed, _rotateSpeed, _lamp)
};

/// Makes the tube, with its gates and obstacles. Only two pieces exist at any time: the one around the car, and the
/// next one.
class WorldGenerator final : public Component {
public:
    Object* GetWorldPiece() const { return _pieces[0].Get(); }
    void DestroyAllWorlds();
    /// A strip without obstacles, the "free way", winds along the wall of the tube. This function returns where the
    /// strip is at this z, in degrees around the tube's axis.
    float FreeWayAt(float z) const;
    int Segments() const { return std::max(int(_dimensions._x), 4); } // a tube needs at least 4 segments

    Needed<Car> _car;

private:
    void OnStart() override;
    void OnLateFrame() override;
    Object& CreateCylinder(Point3 place, Turn turn);
    Mesh Generate(Object& piece);
    Point3 WallAt(int around, int along);
    bool IsUpright(int around) const;
    float FromFreeWay(Point3 place) const; // returns how many degrees this place is away from the free way
    void CreateItem(Object& piece, Point3 place, int around);
    void LineFreeWay(Object& piece, Point3 place);
    void UpdateAllItems() const;
    int Rings() const { return int(_dimensions._y); }
    float PieceLength() const;

    Needed<Object> _piece; // copied for each piece of the tube; needs a Solid, the component that draws a mesh
    float _scale = 1;
    Point _dimensions; // x: how many segments go around the tube; y: how many rings a piece has
    float _perlinScale = 0, _waveHeight = 0;
    // The bumps are made with Random::Noise. _offset is added to the coordinates for this function. With each piece,
    // _offset grows by _randomness, so that the next piece has other bumps.
    float _offset = 0, _randomness = 0;
    // A new piece begins with the shape in which the last piece ended. Within this many rings, it changes to its
    // own shape.
    int _startTransitionLength = 1;
    float _globalSpeed = 0;
    Ref<BasicMovement> _lampMovement;

    std::vector<Ref<Object>> _obstacles, _flowers;
    Ref<Object> _gate;
    // There is about one item (a gate or an obstacle) for every _startObstacleChance corners of the tube's mesh. With
    // each new piece, this number gets smaller by _obstacleChanceAcceleration, and the items get closer together.
    int _startObstacleChance = 1, _obstacleChanceAcceleration = 0;
    int _densestChance = 5; // at this value, _startObstacleChance stops getting smaller
    int _gateChance = 1;    // 1 in this many items is a gate
    float _clearStart = 0;  // there are no obstacles in the first part of the tube, which is this long
    float _showItemDistance = 0, _shadowHeight = 0;

    int _count = 0;
    std::vector<Point> _beginPoints; // the last ring of the newest piece; the next piece begins with this ring
    Ref<Object> _pieces[2];

    DESCRIBE(WorldGenerator, Component, _car, _piece, _scale, _dimensions, _perlinScale, _waveHeight, _offset,
             _randomness, _startTransitionLength, _globalSpeed, _lampMovement, _obstacles, _flowers, _gate,
             _startObstacleChance, _obstacleChanceAcceleration, _densestChance, _gateChance, _clearStart,
             _showItemDistance, _shadowHeight)
};

}
