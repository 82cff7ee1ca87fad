#pragma once
#include "engine/core.h"

namespace hill_driving {

class CarController;

/// Plays a run of the real game in tests, with a car that has no upgrades. The driver looks at the road four times a
/// second, as a child would.
class TestDrive {
public:
    explicit TestDrive(int road, int car = 0);
    ~TestDrive();

    void Frame();
    bool Finishes(); // drives until the run ends; returns true if the car has reached the finish

    bool _holdsTheGas = false; // true: the driver never lets go of the gas pedal

    bool GoesOn() const; // returns true until the run is finished or lost
    Point Place() const;
    double Seconds() const { return _seconds; }
    float Fuel() const;
    float FuelATick() const;
    void FillUp();
    bool HasFinished() const { return Place()._x >= 3700; }

private:
    void PressPedals();
    Ref<Object> _run;
    Ref<CarController> _car;
    double _seconds = 0, _nextLook = 0;
};

}
