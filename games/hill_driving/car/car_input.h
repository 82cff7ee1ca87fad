#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/button.h"

namespace hill_driving {

class CarController;

/// The two pedals on the screen. An animated hand shows how to hold the gas pedal down. The hand disappears when the
/// child gives gas, by finger or by key.
class CarInput final : public Component {
public:
    void Gas();
    void Brake();
    // Call it when either pedal is released; if the other one is still held, the car obeys that one.
    void ReleaseGasBrake();

private:
    void OnFrame() override;
    CarController* Car();
    Ref<CarController> carController;
    Ref<Button> _gas, _brake;
    Needed<Object> _hint;

    DESCRIBE(CarInput, Component, _gas, _brake, _hint, Gas, Brake, ReleaseGasBrake)
};

}
