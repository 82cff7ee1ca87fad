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

/// Stands on the whole car, whose body is the first child. Gives it what the child has bought for it. Each list has one
/// value for every level, beginning with that of a new car.
class UpgradeLoader final : public Component {
public:
    Object& Body() const { return Owner().Child(0); }

private:
    void OnCreate() override;
    float Bought(std::string_view kind, const std::vector<float>& values) const;

    int carID = 0;
    Ref<CarController> carController;
    std::vector<float> engineUpgrade, speedUpgrade, rotateUpgrade, fuelUpgrade;
    std::vector<float> _pull; // of the same engines: torque

    DESCRIBE(UpgradeLoader, Component, carID, carController, engineUpgrade, speedUpgrade, rotateUpgrade, fuelUpgrade,
             _pull)
};

}
