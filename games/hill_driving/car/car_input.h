#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/button.h"

namespace hill_driving {

class CarController;

/// What the two pedals on the screen do. A hand shows the gas until the car gets some, by whichever key or finger.
class CarInput final : public Component {
public:
    void Gas();
    void Brake();
    void ReleaseGasBrake(); // one of them; the other may still be held

private:
    void OnFrame() override;
    CarController* Car();
    Ref<CarController> carController;
    Ref<Button> _gas, _brake;
    Needed<Object> _hint;

    DESCRIBE(CarInput, Component, _gas, _brake, _hint, Gas, Brake, ReleaseGasBrake)
};

}
