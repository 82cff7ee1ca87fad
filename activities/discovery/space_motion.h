#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

namespace solar_system {

/// The astronaut. It follows the finger until it bumps into a planet or the sun, which it then visits. After that it
/// only follows a new press.
class AstronautDrag final : public Component, public HearsDown, public HearsHeld, public HearsUp, public HearsTrigger {
public:
    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent&) override { _isAstronautClicked = _follows = false; }
    void HearHeld(const PointerEvent& event) override;
    void HearTriggerEnter(const Contact& contact) override;
    void HearTriggerStay(const Contact& contact) override { HearTriggerEnter(contact); }

    bool _isAstronautClicked = false;

private:
    Point _bounds; // how far it can go to either side of the middle
    Point _grip;   // from the finger to the astronaut's middle
    bool _follows = false;

    DESCRIBE(AstronautDrag, Component, _bounds)
};

/// Moves the view of space with one finger, and zooms it with two fingers or the mouse wheel. When the child zooms out,
/// the view returns to the middle.
class CameraHandler final : public Component {
public:
    Object& Space() const { return *_space; }

private:
    void OnFrame() override;
    void ZoomCamera(float factor);
    void PanCamera(Point way);

    Needed<Object> _space;
    Ref<AstronautDrag> _astronaut;
    float _farthest = 0.6f, _nearest = 1.6f; // scales

    DESCRIBE(CameraHandler, Component, _space, _astronaut, _farthest, _nearest)
};

/// Crosses the sky from left to right, again and again.
class MeteorFall final : public Component {
    void OnStart() override { Start(StartMovingMeteor()); }
    Routine StartMovingMeteor();

    float _durationInSeconds = 15;
    Point _reach; // how far it flies to either side of the middle

    DESCRIBE(MeteorFall, Component, _durationInSeconds, _reach)
};

}
