#pragma once
#include "engine/scene/needed.h"
#include "games/rocket_run/rr_constants.h"

namespace rocket_run {

float HalfDisplayWidth(); // in units of the world
float HeightOverCamera(const Object& object);

/// The walls to the left and right. Each wall has a few segments. When the camera leaves a segment behind, the segment
/// moves to the other end of its wall.
class WallManager final : public Singleton<WallManager> {
public:
    void ResetWalls();
    float WallHeight() const { return _wallHeight; }

private:
    void OnStart() override;
    Needed<Object> _wallPrefab;
    int _mapWidth = 4;   // distance between the walls, in screens
    int _numOfWalls = 2; // how many segments each wall has
    float _wallHeight = 16;

    DESCRIBE(WallManager, Singleton<WallManager>, _wallPrefab, _mapWidth, _numOfWalls, _wallHeight)
};

class RRCameraFollowTarget final : public Component {
public:
    void ResetCameraPosition() { MoveTo({}); }

private:
    void OnLateFrame() override;
    void MoveTo(Point place);
    Needed<Object> _target;
    Point _offset;
    float _speed = 6;
    Needed<Object> _stars; // a picture of stars in front of the camera, which slides when the camera moves
    // How fast the picture slides. At 0.05, it slides by its whole width while the camera moves 20 units to the side.
    float _starsSlide = 0;

    DESCRIBE(RRCameraFollowTarget, Component, _target, _offset, _speed, _stars, _starsSlide)
};

}
