#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/airplane_runner/screens.h"

namespace airplane_runner {

void Explode(const Object& explosion, const Object& at);

/// A rocket that the plane fires. It flies through pickups, and through all objects without a tag.
class Rocket final : public Component, public HearsTrigger {
    void OnCreate() override { Owner().DestroyAfter(5); }
    void HearTriggerEnter(const Contact& contact) override;
    Needed<Object> _explosion;

    DESCRIBE(Rocket, Component, _explosion)
};

/// The plane's gun. It fires a rocket when Fire() is called or the child presses the control key.
class Gun final : public Component {
public:
    void Fire();

private:
    void OnFrame() override;
    Needed<Object> _rocket;
    float _speed = 20;

    DESCRIBE(Gun, Component, _rocket, _speed)
};

class BtnGunNumber1 final : public BtnCommon, public HearsDown {
    void HearDown(const PointerEvent&) override;

    DESCRIBE(BtnGunNumber1, BtnCommon)
};

}
