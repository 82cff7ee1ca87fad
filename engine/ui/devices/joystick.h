#pragma once
#include "engine/ui/pointer.h"

namespace engine {

/// A stick on the screen: a round background with a handle that follows the finger.
class Joystick : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    Point Direction() const { return _direction; } // length 0 to 1
    float Across() const { return _direction._x; } // -1 to 1
    float Upright() const { return _direction._y; }

    Ref<Object> _background; // if none, this object
    Ref<Object> _handle;
    float _handleRange = 1; // how far the handle can move from the middle, in radii of the background
    float _deadZone = 0;    // also in radii: closer to the middle, the finger has no effect
    bool _acrossOnly = false;

    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

protected:
    /// `pull`: how far out the finger is, in radii; beyond 1 it has left the background.
    virtual void TakePull(float pull, Point direction, Point radius);
    Object& Background() const { return _background ? *_background : Owner(); }
    void OnDisable() override { Steer({}); }

private:
    void Follow(const PointerEvent& event);
    void Steer(Point direction);
    Point _direction;

    DESCRIBE(Joystick, Component, _background, _handle, _handleRange, _deadZone, _acrossOnly)
};

}
