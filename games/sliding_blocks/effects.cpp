#include "engine/draw/camera.h"
#include "engine/draw/graphic.h"
#include "engine/physics/body.h"
#include "engine/ui/input.h"

namespace sliding_blocks {

/// Its picture grows fainter and stronger.
class flashRed final : public Component {
    void OnPhysicsStep() override
    {
        Graphic& picture = *Get<Graphic>();
        picture.SetOpacity(picture.Opacity() + spd);
        if (picture.Opacity() <= 0.3f || picture.Opacity() > 0.7f)
            spd = picture.Opacity() > 0.5f ? -std::abs(spd) : std::abs(spd);
    }
    float spd = -0.01f;

    DESCRIBE(flashRed, Component, spd)
};

/// A touch nearby blows its body away.
class Explosion final : public Component {
    void OnFrame() override
    {
        const PointerState& finger = Input::Pointer();
        if (!finger._wentDown)
            return;
        const Point away =
            (Owner().WorldPosition() - Camera::Main()->ToWorld({finger._position._x, finger._position._y, 10})).Flat();
        if (const float distance = Length(away); distance > 0 && distance < Radius)
            Get<Body>()->AddForce(away / distance * Power * 100 * (1 - distance / Radius));
    }
    float Power = 1, Radius = 1;

    DESCRIBE(Explosion, Component, Power, Radius)
};

COMPONENT(flashRed);
COMPONENT(Explosion);

}
