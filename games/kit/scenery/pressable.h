#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// Base of things that work as buttons without looking like one. They shrink under the finger, and act when it lifts.
class Pressable : public Component, public HearsDown, public HearsUp {
public:
    void HearDown(const PointerEvent&) override { Owner().SetScale({0.9f, 0.9f, 1}); }
    void HearUp(const PointerEvent& event) override
    {
        Owner().SetScale(1);
        if (!event._cancelled)
            OnRelease();
    }

protected:
    virtual void OnRelease() {}

    DESCRIBE(Pressable, Component)
};
