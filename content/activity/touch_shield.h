#pragma once
#include "engine/core.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/pointer.h"

/// Unseen, it takes every touch on its parent's area and does nothing with it, also where that parent takes none.
class TouchShield final : public Component, public HearsDown, public HearsClick, public HearsDrag {
public:
    static Object& PutOver(Object& parent);

private:
    // Else whoever listens further out, such as the page of a book, would hear of them.
    void HearDown(const PointerEvent&) override {}
    void HearClick(const PointerEvent&) override {}
    void HearDragBegin(const PointerEvent&) override { KeepFinger(false); } // nothing lives from it
    void HearDrag(const PointerEvent&) override {}
    void HearDragEnd(const PointerEvent&) override {}

    DESCRIBE(TouchShield, Component)
};
