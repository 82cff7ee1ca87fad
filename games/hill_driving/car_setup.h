#pragma once
#include "engine/core.h"

namespace hill_driving {

class CarController;

/// Where a run begins: puts the chosen car here.
class StartPoint final : public Component {
private:
    void OnStart() override;
    std::vector<Ref<Object>> cars;

    DESCRIBE(StartPoint, Component, cars)
};

/// On the root of a car, whose first child object is the body. Gives the car the upgrades that were bought for it.
/// Each list has one value for every level, beginning with that of a new car.
class UpgradeLoader final : public Component {
public:
    Object& Body() const { return Owner().Child(0); }

private:
    void OnCreate() override;
    float Bought(std::string_view kind, const std::vector<float>& values) const;

    int carID = 0;
    Ref<CarController> carController;
    std::vector<float> engineUpgrade, speedUpgrade, rotateUpgrade, fuelUpgrade;
    std::vector<float> _pull; // torque at each engine level

    DESCRIBE(UpgradeLoader, Component, carID, carController, engineUpgrade, speedUpgrade, rotateUpgrade, fuelUpgrade,
             _pull)
};

}
