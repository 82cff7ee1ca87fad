#pragma once
#include "engine/core.h"

namespace hill_driving {

class CarController;

/// Marks the place where a run begins, and puts the chosen car there.
class StartPoint final : public Component {
private:
    void OnStart() override;
    std::vector<Ref<Object>> cars;

    DESCRIBE(StartPoint, Component, cars)
};

/// Gives a car the upgrades that the child has bought for it. Put this component on the car's root object, whose first
/// child object must be the car's body.
class UpgradeLoader final : public Component {
public:
    Object& Body() const { return Owner().Child(0); }

private:
    void OnCreate() override;
    float Bought(std::string_view kind, const std::vector<float>& values) const;

    int carID = 0;
    Ref<CarController> carController;
    // Each of these lists has one value for every upgrade level. The first value is for a car without upgrades.
    std::vector<float> engineUpgrade, speedUpgrade, rotateUpgrade, fuelUpgrade;
    // The motor's torque at each upgrade level of the engine. An engine upgrade changes two things: this torque, and
    // the speed that the motor tries to reach, which is in engineUpgrade.
    std::vector<float> _pull;

    DESCRIBE(UpgradeLoader, Component, carID, carController, engineUpgrade, speedUpgrade, rotateUpgrade, fuelUpgrade,
             _pull)
};

}
