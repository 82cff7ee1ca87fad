#pragma once
#include "engine/core.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/pointer.h"

/// An invisible cover that swallows every touch on its parent's area, even where the parent takes none.
class TouchShield final : public Component, public HearsDown, public HearsClick, public HearsDrag {
public:
    static Object& PutOver(Object& parent);

private:
    // These swallow the touches, which would otherwise reach the objects around this one, such as the page of a book.
    void HearDown(const PointerEvent&) override {}
    void HearClick(const PointerEvent&) override {}
    void HearDragBegin(const PointerEvent&) override { KeepFinger(false); } // another finger may take over
    void HearDrag(const PointerEvent&) override {}
    void HearDragEnd(const PointerEvent&) override {}

    DESCRIBE(TouchShield, Component)
};
