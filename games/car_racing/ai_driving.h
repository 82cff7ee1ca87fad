#pragma once
#include "games/car_racing/car_controller.h"

namespace CarGame {

/// A point that the computer's cars drive through.
class PathNodeScript final : public Component {
public:
    Point Place() const { return Owner().WorldPosition().Flat(); }

    float brakeDuration = 0.05f;
    bool slowDown = false;

    DESCRIBE(PathNodeScript, Component, brakeDuration, slowDown)
};

/// The way round a track, as a list of points.
class WaypointManager final : public Component {
public:
    int NearestTo(Point place) const;
    void DrawLineBetweenPoints(); // shows the way as a line, for people who lay out tracks

    std::vector<Ref<PathNodeScript>> path; // after the last point, the cars go on with the first

private:
    Colour _lineColor;

    DESCRIBE(WaypointManager, Component, path, _lineColor, DrawLineBetweenPoints)
};

enum class BehaviorEnum { parked, followPath, chasePlayer };
DESCRIBE_ENUM(BehaviorEnum, parked, followPath, chasePlayer)

/// Drives a car for the computer. At each waypoint it aims at a random place nearby, so that not all cars take the same
/// way. At waypoints with `slowDown`, it gives no gas for a moment.
class AI_DrivingBehaviour final : public Component {
public:
    bool IsBraking() const { return _isBraking; }

    BehaviorEnum Behavior = BehaviorEnum::followPath;

private:
    void OnStart() override;
    void OnPhysicsStep() override;
    void AimAt(size_t waypoint);
    void PassWaypoint();

    Ref<WaypointManager> _wayPointHolder;
    float _pathVariationFactor = 1;
    size_t _currentIndex = 0;
    Point _nextDrivePosition;
    Ref<PathNodeScript> _currentBrakeNode;
    bool _isBraking = false;

    DESCRIBE(AI_DrivingBehaviour, Component, Behavior, _wayPointHolder, _pathVariationFactor)
};

}
