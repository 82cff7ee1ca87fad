#include "games/hill_driving/car/car_input.h"
#include "games/hill_driving/car/car_controller.h"
#include "games/host/store/game_constants.h"

namespace hill_driving {

COMPONENT(CarInput);

CarController* CarInput::Car()
{
    if (!carController)
        carController = FirstInScene<CarController>();
    return carController.Get();
}

void CarInput::OnFrame()
{
    if (CarController* car = Car(); car && car->Pedal() > 0)
        _hint->Hide();
}

void CarInput::Gas()
{
    if (CarController* car = Car())
        car->Acceleration();
}

void CarInput::Brake()
{
    if (CarController* car = Car())
        car->Brake();
}

void CarInput::ReleaseGasBrake()
{
    if (_gas && _gas->IsPressed())
        return Gas();
    if (_brake && _brake->IsPressed())
        return Brake();
    if (CarController* car = Car())
        car->GasBrakeRelease();
}

}
