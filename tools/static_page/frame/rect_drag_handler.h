#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// Makes its object draggable: the middle of an element, one of its corners, or a cursor. A press on the object isn't
/// passed on to its parent objects.
class RectDragHandler final : public Component, public HearsDown, public HearsDrag {
public:
    void SetInteractivity(bool isOn); // switched off during a drag, so that the pointer finds the object below

    void HearDown(const PointerEvent&) override {}
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

    Point pivot{0.5f, 0.5f}; // for a corner's handle: the opposite corner, which stays in place
    Event<Point, const PointerEvent&> OnDragBegin, OnDragging, OnDragEnd;

    DESCRIBE(RectDragHandler, Component, pivot)
};
