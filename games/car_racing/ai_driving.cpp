#include "games/car_racing/ai_driving.h"
#include "core/extensions/collections.h"
#include "engine/draw/line.h"
#include "games/car_racing/game_manager.h"
#include <algorithm>

namespace CarGame {

COMPONENT(PathNodeScript);
COMPONENT(WaypointManager);
COMPONENT(AI_DrivingBehaviour);

int WaypointManager::NearestTo(Point place) const
{
    const auto away = [place](const Ref<PathNodeScript>& node) { return Distance(node->Place(), place); };
    return int(std::ranges::min_element(path, {}, away) - path.begin());
}

void WaypointManager::DrawLineBetweenPoints()
{
    Line& line = Owner().Add<Line>();
    line.SetClosed(true);
    line.SetColour(_lineColor);
    for (const Ref<PathNodeScript>& node : path)
        line.Add(node->Place());
}

void AI_DrivingBehaviour::OnStart()
{
    if (Behavior == BehaviorEnum::followPath && !_wayPointHolder)
        return Log("You have not set a target wayPointHolder for the car to follow");
    Get<CarController>()->isAIControlled = Behavior != BehaviorEnum::parked;
    if (!_wayPointHolder)
        return;
    AimAt(0);
    Get<CarController>()->Restarted.Add(this, [this] { AimAt(0); });
}

void AI_DrivingBehaviour::AimAt(size_t waypoint)
{
    const auto aside = [this] { return Random::Number(-_pathVariationFactor, _pathVariationFactor); };
    _currentIndex = PlaceInTurn(_wayPointHolder->path, waypoint);
    _nextDrivePosition = _wayPointHolder->path.at(_currentIndex)->Place() + Point{aside(), aside()};
}

void AI_DrivingBehaviour::PassWaypoint()
{
    const Ref<PathNodeScript> node = _wayPointHolder->path.at(_currentIndex);
    if (node->slowDown && !_isBraking && node.Get() != _currentBrakeNode.Get()) {
        _isBraking = true;
        _currentBrakeNode = node;
        After(node->brakeDuration, [this] { _isBraking = false; });
    }
    AimAt(_currentIndex + 1);
}

void AI_DrivingBehaviour::OnPhysicsStep()
{
    CarController& car = *Get<CarController>();
    if (!car.isAIControlled || car.isParked)
        return;
    const GameManager& race = *GameManager::instance();
    const bool chases = Behavior == BehaviorEnum::chasePlayer;
    if (!chases && Distance(car.Place(), _nextDrivePosition) < 3)
        PassWaypoint();
    const float aside = Owner().ToLocal(chases ? race.player->Place() : _nextDrivePosition)._x;
    const float side = aside > 0.5f ? 1.0f : aside < -0.5f ? -1.0f : 0.0f;
    car.UpdateMovement({._axis = side, ._gas = race.isGameInPlay && !_isBraking});
}

}
