#pragma once
#include "engine/ui/button.h"

namespace hill_driving {

class CarController;

/// What the two pedals on the screen do.
class CarInput final : public Component {
public:
    void Gas();
    void Brake();
    void ReleaseGasBrake(); // one of them; the other may still be held

private:
    CarController* Car();
    Ref<CarController> carController;
    Ref<Button> _gas, _brake;

    DESCRIBE(CarInput, Component, _gas, _brake, Gas, Brake, ReleaseGasBrake)
};

}
