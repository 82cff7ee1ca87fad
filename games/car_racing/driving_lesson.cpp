#include "games/car_racing/driving_lesson.h"
#include "games/car_racing/game_manager.h"
#include "games/host/guide/guide.h"

namespace CarGame {

COMPONENT(DrivingLesson);

/// While hands show how to steer, another hand presses the gas, because a car can only turn while it drives.
void DrivingLesson::OnPhysicsStep()
{
    const GameManager& race = *GameManager::instance();
    if (!race.isGameInPlay)
        return;
    const bool isStuck = IsStuck();
    const float aside = race.player->IsShown() ? DegreesAside() : 0;
    Turn(isStuck ? -aside : aside); // in reverse the wheels turn the car the other way
    _brake->SetShown(isStuck);
    if (UCGTutorialManager::_Myinstance->IsDone) // until then the tutorial shows the gas
        _gas->SetShown(!isStuck && (aside != 0 || HasStopped()));
}

/// Returns true if the child has pressed the gas for more than a second, but the car hardly moves. The result stays
/// true until the car has reversed far enough to have room to turn.
bool DrivingLesson::IsStuck()
{
    constexpr float Patience = 1, Standing = 0.1f, RoomToTurn = 3;
    const GameManager& race = *GameManager::instance();
    const CarController& car = *race.player;
    const bool isStuck = _pushedInVain > Patience;
    if (!car.IsShown() ||
        (isStuck ? Distance(car.Place(), _stuckAt) > RoomToTurn : car.currentSpeedPercentage > Standing))
        _pushedInVain = 0;
    else if (race.Get<InputManager>()->Read()._gas && !isStuck) {
        _pushedInVain += Time::PhysicsStep;
        _stuckAt = car.Place();
    }
    return _pushedInVain > Patience;
}

/// How many degrees the car has to turn to follow the road, positive to the left. 0 while its nose points along the
/// road.
float DrivingLesson::DegreesAside() const
{
    constexpr float InASecond = 5.5f, HalfRoad = 2, Backwards = 90;
    constexpr size_t Ahead = 3; // waypoints
    const CarController& car = *GameManager::instance()->player;
    const WaypointManager& way = *FirstInScene<WaypointManager>();
    const Point soon = car.Owner().ToWorld({0, InASecond}).Flat();
    const bool leaves = Distance(way.path.at(size_t(way.NearestTo(soon)))->Place(), soon) > HalfRoad;
    const size_t next = (size_t(way.NearestTo(car.Place())) + Ahead) % way.path.size();
    const Point goal = car.Owner().ToLocal(way.path.at(next)->Place()).Flat();
    const float aside = DegreesOf({goal._y, -goal._x});
    return leaves || std::abs(aside) > Backwards ? aside : 0;
}

/// The hand presses for as long as the turn takes. Then it waits for the child, who reacts a little late.
void DrivingLesson::Turn(float degrees)
{
    constexpr float DegreesInASecond = 150, Longest = 1.2f, Late = 0.6f, UntilItIsSeen = 0.2f;
    const float speed = std::max(GameManager::instance()->player->currentSpeedPercentage, 0.5f);
    const float press = std::min(std::abs(degrees) / (DegreesInASecond * speed), Longest);
    const bool isTime = degrees != 0 && Time::Now() > _nextTurn;
    for (const auto& [hands, isSide] : {std::pair{&_left, degrees > 0}, {&_right, degrees < 0}})
        for (const Ref<TimedHand>& hand : *hands) {
            if (isSide && isTime)
                hand->PressFor(press);
            hand->Owner().SetShown(isSide || hand->IsPressing());
        }
    if (isTime)
        _nextTurn = Time::Now() + press + Late;
    else if (degrees == 0)
        _nextTurn = std::max(_nextTurn, Time::Now() + UntilItIsSeen);
}

}
