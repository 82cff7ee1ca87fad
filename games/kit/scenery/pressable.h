#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// Base of things that can be pressed like a button, but don't look like one. They get smaller under the finger, and
/// call OnRelease when it lifts.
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
