#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/button.h"

namespace hill_driving {

class CarController;

/// The two pedals on the screen. A hand shows the gas pedal until the child first gives gas, by finger or key.
class CarInput final : public Component {
public:
    void Gas();
    void Brake();
    void ReleaseGasBrake(); // when one is released; the other may still be held

private:
    void OnFrame() override;
    CarController* Car();
    Ref<CarController> carController;
    Ref<Button> _gas, _brake;
    Needed<Object> _hint;

    DESCRIBE(CarInput, Component, _gas, _brake, _hint, Gas, Brake, ReleaseGasBrake)
};

}
