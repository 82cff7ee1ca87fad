#pragma once
#include "engine/core.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/pointer.h"

/// An invisible cover over its parent object. It swallows every touch there, even where the parent object itself
/// wouldn't react to touches.
class TouchShield final : public Component, public HearsDown, public HearsClick, public HearsDrag {
public:
    static Object& PutOver(Object& parent);

private:
    // These functions do nothing, on purpose: without them, the touches would reach the objects around this one, such
    // as the page of a book.
    void HearDown(const PointerEvent&) override {}
    void HearClick(const PointerEvent&) override {}
    /// Unlike the others, this function does something: it tells the engine that this finger drags nothing. Otherwise,
    /// the engine might ignore a second finger that really drags something.
    void HearDragBegin(const PointerEvent&) override { KeepFinger(false); }
    void HearDrag(const PointerEvent&) override {}
    void HearDragEnd(const PointerEvent&) override {}

    DESCRIBE(TouchShield, Component)
};
