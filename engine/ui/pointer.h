#pragma once
#include "engine/scene/object.h"

namespace engine {

/// What a component is told about a finger or the mouse. Positions are in screen units, from the lower left corner.
struct PointerEvent {
    int _id = 0; // tells touches apart; the mouse is 0
    Point _position;
    Point _movement; // since the last frame
    Point _start;    // where the press began
    /// The topmost object under the finger. Objects that take no touches are skipped, and so is an object that the
    /// finger is dragging along.
    Ref<Object> _over;
    Ref<Object> _hit;        // the topmost one when the press began
    Ref<Object> _pressed;    // the object whose components hear the press
    Ref<Object> _dragged;    // the object whose components hear the drag
    Point3 _spot;            // if the finger is on a collider: the touched point, as a world position
    Point _wheel;            // steps that the wheel was turned: x to the right, y up
    bool _cancelled = false; // the press was cancelled: no click, no drop
    bool IsDrag() const { return bool(_dragged); }
    Point PlaceOn(const Object& object) const; // of the finger, in the object's own space
};

// A component derives from these structs to be told about touches on its object, and on child objects that don't listen
// themselves. A drag gives no click. A component that was told about the beginning of a press or drag is always told
// about its end, too.

struct HearsDown {
    virtual void HearDown(const PointerEvent& event) = 0;
};
struct HearsUp {
    virtual void HearUp(const PointerEvent& event) = 0;
};
/// Also called for a finger that came down elsewhere and slides onto the object.
struct HearsEnter {
    virtual void HearEnter(const PointerEvent& event) = 0;
};
struct HearsLeave {
    virtual void HearLeave(const PointerEvent& event) = 0;
};
struct HearsClick {
    virtual void HearClick(const PointerEvent& event) = 0;
};
/// Called in each frame while the finger is down, even if it doesn't move.
struct HearsHeld {
    virtual void HearHeld(const PointerEvent& event) = 0;
};
struct HearsDrag {
    virtual void HearDragAhead(const PointerEvent&) {} // a finger came down: a drag may follow
    /// Return false to leave a drag in this direction to an object further out. For example, a row that only scrolls
    /// sideways leaves upward drags to the list around the row.
    virtual bool WantsDrag(Point) const { return true; }
    virtual void HearDragBegin(const PointerEvent& event) = 0;
    virtual void HearDrag(const PointerEvent& event) = 0; // when the finger has moved
    virtual void HearDragEnd(const PointerEvent& event) = 0;
};
/// For small things that a finger carries. A finger that comes down on nothing, just beside such a thing, also picks it
/// up, if it is the only finger.
struct TakenFromBeside {};

/// event._dragged was dropped on the object. Called before the dragged object's HearDragEnd.
struct HearsDrop {
    virtual void HearDrop(const PointerEvent& event) = 0;
};
struct HearsWheel {
    virtual void HearWheel(const PointerEvent& event) = 0;
};
/// For the back key. Return true if you have used the key: then nobody else hears of it. A popup is asked before the
/// screen that it covers.
struct HearsBack {
    virtual bool HearBack() = 0;
};

/// Finds what is under a point of the screen, and cancels presses.
struct Pointers {
    /// The topmost element or scene object that takes touches, or none.
    static Object* Topmost(Point screen);
    /// The same, among UI elements only.
    static Object* TopmostUi(Point screen);

    /// The collider nearest to the camera under a point of the screen.
    struct Hit {
        Object* _object = nullptr;
        Point3 _spot;
        float _distance = 0;
    };
    using Finder = Hit (*)(Point screen, const Object* except); // skips `except` and its children
    static void AddFinder(Finder finder); // registers a function that finds colliders; physics calls this

    /// Converts a point of the screen to an element's own space, also on a canvas that a camera shows.
    static Point PlaceOn(const Object& object, Point screen);

    static void CancelAll();            // ends all presses and drags, without click or drop
    static void Cancel(Object& holder); // ends only those on this object or below it

    static constexpr float DragBegins = 0.015f * 1536; // units; a finger that only wobbles moves less
};

}
