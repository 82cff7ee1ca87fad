#pragma once
#include "engine/scene/object.h"

namespace engine {

/// What a component hears of a finger or the mouse. Places are in screen units, from the lower left corner.
struct PointerEvent {
    int _id = 0; // of the touch; the mouse is 0
    Point _position;
    Point _movement;         // since the last frame
    Point _start;            // where the press began
    Ref<Object> _over;       // the topmost thing under the finger that takes touches
    Ref<Object> _hit;        // what was there when the press began
    Ref<Object> _pressed;    // whose component answered to the press
    Ref<Object> _dragged;    // whose component answered to the begin of the drag
    Point3 _spot;            // on solids and colliders: the place that was hit, in the world
    Point _wheel;            // turned steps: x to the right, y up
    bool _cancelled = false; // the press was taken away: no click, no drop
    bool IsDrag() const { return bool(_dragged); }
    Point PlaceOn(const Object& object) const; // the finger's, in the object's own space
};

// A component derives from these to hear of touches on its object, or on children that don't listen themselves.
// A drag gives no click. The release and the end of a drag always come, to the object that heard the beginning.

struct HearsDown {
    virtual void HearDown(const PointerEvent& event) = 0;
};
struct HearsUp {
    virtual void HearUp(const PointerEvent& event) = 0;
};
/// Also while a finger that was put down elsewhere slides over it.
struct HearsEnter {
    virtual void HearEnter(const PointerEvent& event) = 0;
};
struct HearsLeave {
    virtual void HearLeave(const PointerEvent& event) = 0;
};
struct HearsClick {
    virtual void HearClick(const PointerEvent& event) = 0;
};
/// Each frame while the finger is down, also without any movement.
struct HearsHeld {
    virtual void HearHeld(const PointerEvent& event) = 0;
};
struct HearsDrag {
    virtual void HearDragAhead(const PointerEvent&) {} // a finger came down: a drag may follow
    /// No: somebody further out may have it, such as the list around a row that only moves sideways.
    virtual bool WantsDrag(Point) const { return true; }
    virtual void HearDragBegin(const PointerEvent& event) = 0;
    virtual void HearDrag(const PointerEvent& event) = 0; // when the finger has moved
    virtual void HearDragEnd(const PointerEvent& event) = 0;
};
/// On what is small and carried: a lone finger that comes down close beside it, where nobody hears it, takes it.
struct TakenFromBeside {};

/// Something was dragged here and let go: event._dragged. Comes before its end of the drag.
struct HearsDrop {
    virtual void HearDrop(const PointerEvent& event) = 0;
};
struct HearsWheel {
    virtual void HearWheel(const PointerEvent& event) = 0;
};
/// The back key, innermost first. Yes: used up, those further out and the game don't see it.
struct HearsBack {
    virtual bool HearBack() = 0;
};

/// What lies under a place of the screen, and the ends of presses that are taken away.
struct Pointers {
    /// The topmost element or scene object that takes touches, or none.
    static Object* Topmost(Point screen);
    /// The same among UI elements only.
    static Object* TopmostUi(Point screen);

    /// How colliders are found: physics fills this in, with the one nearest to the camera.
    struct Hit {
        Object* _object = nullptr;
        Point3 _spot;
        float _distance = 0;
    };
    using Finder = Hit (*)(Point screen, const Object* except); // and what is below that
    static void FindOnScene(Finder finder);                     // each module adds its own

    /// A place of the screen in the space of an element, also on a canvas that a camera sees.
    static Point PlaceOn(const Object& object, Point screen);

    static void CancelAll();            // as if every finger had been taken away
    static void Cancel(Object& holder); // the presses and drags that this object or a child of it holds

    static constexpr float DragBegins = 0.015f * 1536; // a wobbling finger moves less
};

}
