#pragma once
#include "engine/core.h"
#include "engine/scene/must_be_on.h"
#include "engine/ui/pointer.h"

namespace empty_full {

/// Something that tilts as it is lifted. With _followTouch, it follows the finger. Without, it moves slowly up and to
/// the left while the finger moves up, and back while the finger moves down.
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
    bool CanBeLiftedTo(float height) const; // false if it can't get that high, or takes longer than a child would try
    Routine MoveAndTilt(Point place, float angle);
    void GlideHome(); // for a thing that was dropped where nothing accepts it
    Routine ReturnToRest() { return MoveAndTilt(_origPos, _minRotZ); }

    float _minRotZ = 0, _maxRotZ = 0; // degrees, at rest and tipped over
    float _returnTime = 0.45f;
    float _angle = 0;

private:
    Point _movMinLimit{-2000, -2000}, _movMaxLimit{2000, 2000};
    float _rotSpeed = 1, _movSpeed = 1; // degrees and units a second
    bool _followTouch = false;
    bool _isDragging = false;
    Point _origPos;
    Point _grip; // where the finger holds it

    DESCRIBE(TiltingDrag, Component, _minRotZ, _maxRotZ, _returnTime, _movMinLimit, _movMaxLimit, _rotSpeed, _movSpeed,
             _followTouch)
};

}
