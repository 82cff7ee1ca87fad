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

    Point pivot{0.5f, 0.5f}; // for a corner's handle: the opposite corner, which stays in place
    Event<Point, const PointerEvent&> OnDragBegin, OnDragging, OnDragEnd;

    DESCRIBE(RectDragHandler, Component, pivot)
};
