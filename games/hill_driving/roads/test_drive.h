#pragma once
#include "engine/core.h"

namespace hill_driving {

class CarController;

/// A test run: the real game, a new car, and a driver who looks at the road four times a second, as a child would.
class TestDrive {
public:
    explicit TestDrive(int road, int car = 0);
    ~TestDrive();

    void Frame();
    bool Finishes(); // drives until the run ends

    bool _holdsTheGas = false; // true: never lets go of the gas

    bool GoesOn() const; // neither finished nor lost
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
