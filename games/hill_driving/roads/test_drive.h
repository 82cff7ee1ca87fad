#pragma once
#include "engine/core.h"

namespace hill_driving {

class CarController;

/// Plays a run of the real game, without a child. A simulated driver presses the pedals. This driver looks at the road
/// only four times a second, because a child doesn't react faster. The car has the upgrades that are stored for it.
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
