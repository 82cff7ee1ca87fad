#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

namespace solar_system {

/// The astronaut. It follows the finger until it bumps into a planet or the sun. Then it visits this planet, and only
/// follows the finger again after a new press.
class AstronautDrag final : public Component, public HearsDown, public HearsHeld, public HearsUp, public HearsTrigger {
public:
    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent&) override { _isAstronautClicked = _follows = false; }
    void HearHeld(const PointerEvent& event) override;
    void HearTriggerEnter(const Contact& contact) override;
    void HearTriggerStay(const Contact& contact) override { HearTriggerEnter(contact); }

    bool _isAstronautClicked = false;

private:
    Point _bounds; // how far the astronaut can move in each direction from the middle of its parent object
    Point _grip;   // the distance from the finger to the astronaut's middle
    bool _follows = false;

    DESCRIBE(AstronautDrag, Component, _bounds)
};

/// Lets the child move the view of space with one finger, and zoom with two fingers or the mouse wheel. When the child
/// zooms out, the view returns to the middle.
class CameraHandler final : public Component {
public:
    Object& Space() const { return *_space; }

private:
    void OnFrame() override;
    void ZoomCamera(float factor);
    void PanCamera(Point way);

    Needed<Object> _space;
    Ref<AstronautDrag> _astronaut;
    float _farthest = 0.6f, _nearest = 1.6f; // the smallest and the largest scale of the view

    DESCRIBE(CameraHandler, Component, _space, _astronaut, _farthest, _nearest)
};

/// A meteor that crosses the sky from left to right, again and again.
class MeteorFall final : public Component {
    void OnStart() override { Start(StartMovingMeteor()); }
    Routine StartMovingMeteor();

    float _durationInSeconds = 15;
    /// The meteor flies from -_reach._x to _reach._x, at a random height up to _reach._y above or below the middle.
    Point _reach;

    DESCRIBE(MeteorFall, Component, _durationInSeconds, _reach)
};

}
