#include "games/hill_driving/car_setup.h"
#include "games/hill_driving/car/car_controller.h"
#include "games/hill_driving/game_2d_car_manager.h"
#include "games/hill_driving/shop/stored.h"

namespace hill_driving {

COMPONENT(StartPoint);
COMPONENT(UpgradeLoader);

void StartPoint::OnStart()
{
    const Object& car = *cars.at(Stored::Index(Stored::SelectedCar, cars.size()));
    CopyTo(car, Owner().Parent(), Owner().Position(), Owner().Rotation()).Show();
}

void UpgradeLoader::OnCreate()
{
    carController->motorPower = Bought(Stored::Engine, engineUpgrade);
    carController->SetPull(Bought(Stored::Engine, _pull));
    carController->maxSpeed = Bought(Stored::Speed, speedUpgrade);
    carController->RotateForce = Bought(Stored::Suspension, rotateUpgrade);
    if (Game2DCarManager* run = Game2DCarManager::Instance.Get())
        run->FuelVal = Bought(Stored::Fuel, fuelUpgrade);
}

float UpgradeLoader::Bought(std::string_view kind, const std::vector<float>& values) const
{
    return values.at(Stored::Index(Stored::Numbered(kind, carID), values.size()));
}

}
