#include "games/hill_driving/roads/test_drive.h"
#include "engine/physics/body.h"
#include "engine/physics/physics.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "games/hill_driving/car/car_controller.h"
#include "games/hill_driving/game_2d_car_manager.h"
#include "games/hill_driving/shop/stored.h"

namespace hill_driving {

static constexpr double FrameTime = 1.0 / 60; // as on a tablet

TestDrive::TestDrive(int road, int car)
{
    World::Root();
    GameStore::Set(Stored::SelectedLevel, road);
    GameStore::Set(Stored::SelectedCar, car);
    _run = &Copy(*Packed("Games/hill_driving/Run"), nullptr);
    for (int i = 0; i < 3; ++i)
        World::Frame(FrameTime);
    _car = FindTagged("Player")->Get<CarController>();
}

TestDrive::~TestDrive()
{
    if (_run)
        _run->DestroyNow();
    Time::Scale = 1; // the finish stops it
}

bool TestDrive::GoesOn() const { return Game2DCarManager::Instance->Started && !HasFinished(); }
Point TestDrive::Place() const { return _car->Owner().WorldPosition().Flat(); }
float TestDrive::Fuel() const { return Game2DCarManager::Instance->Fuel(); }
float TestDrive::FuelATick() const { return Game2DCarManager::Instance->FuelVal; }
void TestDrive::FillUp() { Game2DCarManager::Instance->AddFuel(100); }

void TestDrive::Frame()
{
    if (_seconds >= _nextLook) {
        _nextLook += 0.25;
        PressPedals();
    }
    World::Frame(FrameTime);
    _seconds += FrameTime;
}

bool TestDrive::Finishes()
{
    while (GoesOn())
        Frame();
    return HasFinished();
}

/// Presses the gas until the nose of the car rises too far. Then the driver lets go of the gas, or brakes if the car is
/// in the air: there, braking turns the nose down.
void TestDrive::PressPedals()
{
    const Point place = Place();
    const CastFilter road{._except = _car->Owner().Parent(), ._triggers = false};
    const CastHit ground = Physics::Ray(place + Point{1, 3}, {0, -1}, 100, road);
    const float slope = ground ? ShortestTurn(90, DegreesOf(ground._normal.Flat())) : 0;
    const float nose = ShortestTurn(slope, _car->Owner().Angles()._z);
    if (nose > 25 && !_holdsTheGas)
        _car->IsGrounded() ? _car->GasBrakeRelease() : _car->Brake();
    else
        _car->Acceleration();
}

}
