#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// Something that can be dragged: an element's body, one of its corners, a cursor. A press on it doesn't reach its
/// parents.
class RectDragHandler final : public Component, public HearsDown, public HearsDrag {
public:
    void SetInteractivity(bool isOn); // off during a drag, so that the pointer finds what is beneath

    void HearDown(const PointerEvent&) override {}
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

    Point pivot{0.5f, 0.5f}; // for a corner's handle: the opposite corner, which stays in place
    Event<Point, const PointerEvent&> OnDragBegin, OnDragging, OnDragEnd;

    DESCRIBE(RectDragHandler, Component, pivot)
};
