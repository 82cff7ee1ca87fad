#pragma once
#include "engine/core.h"
#include "engine/scene/must_be_on.h"
#include "engine/ui/pointer.h"

namespace empty_full {

/// Base of things that tilt while the child lifts them, such as a jug.
class TiltingDrag : public Component, public HearsDrag, public MustBeOn {
public:
    void HearDragBegin(const PointerEvent&) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent&) override;

protected:
    virtual bool MayBeDragged() const = 0;
    virtual void Dragging() {}
    virtual void EndDrag() = 0;
    void OnCreate() override { _origPos = Owner().Anchored(); }
    void LetGo();
    /// Returns true if the child can lift the thing to this height. Returns false if the thing stops lower, or rises so
    /// slowly that a child would give up. Call this to find mistakes in the data file.
    bool CanBeLiftedTo(float height) const;
    Routine MoveAndTilt(Point place, float angle);
    void GlideHome(); // call it when the child has dropped the thing where nothing accepts it
    Routine ReturnToRest() { return MoveAndTilt(_origPos, _minRotZ); }

    float _minRotZ = 0, _maxRotZ = 0; // its angles when standing and when tilted as far as possible, in degrees
    float _returnTime = 0.45f;
    float _angle = 0;

private:
    Point _movMinLimit{-2000, -2000}, _movMaxLimit{2000, 2000};
    float _rotSpeed = 1, _movSpeed = 1; // degrees per second, units per second
    /// If true, the thing follows the finger. If false, the thing moves up and to the left while the finger moves up.
    /// When the finger moves down or sideways, the thing moves down and to the right.
    bool _followTouch = false;
    bool _isDragging = false;
    Point _origPos;
    Point _grip; // where on the thing the finger is

    DESCRIBE(TiltingDrag, Component, _minRotZ, _maxRotZ, _returnTime, _movMinLimit, _movMaxLimit, _rotSpeed, _movSpeed,
             _followTouch)
};

}
