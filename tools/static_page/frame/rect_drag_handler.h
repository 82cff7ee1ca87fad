#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// Makes an object draggable. In the page editor, authors can drag the elements, the handles at their corners, and the
/// cursors in a text. A press on such an object isn't passed on to its parent objects.
class RectDragHandler final : public Component, public HearsDown, public HearsDrag {
public:
    void SetInteractivity(bool isOn); // off during a drag, so that a table cell behind the object can notice the drop

    void HearDown(const PointerEvent&) override {}
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

    /// For the handle at an element's corner, this is the opposite corner, which stays in place during the drag. For an
    /// object that is moved as a whole, this is its middle.
    Point pivot{0.5f, 0.5f};
    Event<Point, const PointerEvent&> OnDragBegin, OnDragging, OnDragEnd;

    DESCRIBE(RectDragHandler, Component, pivot)
};
