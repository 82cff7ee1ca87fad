#pragma once
#include "engine/ui/control.h"

namespace engine {

enum class Way : uint8_t { ToRight, ToLeft, Up, Down };
DESCRIBE_ENUM(Way, ToRight, ToLeft, Up, Down)

/// A value between two limits, set by a handle on a bar.
class Slider final : public Control, public HearsDrag {
public:
    float Value() const { return _value; }
    void Set(float value);         // raises the event if it changed
    void SetSilently(float value); // no event
    float Lowest() const { return _lowest; }
    float Highest() const { return _highest; }
    void SetLimits(float lowest, float highest); // raises the event if they change the value
    void SetLowest(float lowest) { SetLimits(lowest, _highest); }
    void SetHighest(float highest) { SetLimits(_lowest, highest); }
    float Part() const; // 0 at the lowest value, 1 at the highest

    Ref<Object> _fill;   // reaches from the start of its parent to the value
    Ref<Object> _handle; // moves along its parent, to the place of the value
    Event<float> _changed;
    Event<float> _letGo; // the finger was lifted

    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent&) override {}
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent&) override {}

private:
    void OnEnable() override;
    bool Change(float value);
    void Follow(const PointerEvent& event);
    void ShowValue();
    float _value = 0, _lowest = 0, _highest = 1;
    bool _whole = false; // whole numbers only
    Way _way = Way::ToRight;
    float _grip = 0; // the distance from the handle's middle to the finger, as a fraction of the bar's length

    DESCRIBE(Slider, Control, _value, _lowest, _highest, _whole, _way, _fill, _handle, _changed, _letGo, Set,
             SetSilently, SetLowest, SetHighest)
};

/// Shows which part of a longer content is visible, and scrolls that content.
class ScrollBar final : public Control, public HearsDrag {
public:
    float Value() const { return _value; }
    void Set(float value); // 0 to 1
    void SetSilently(float value);
    void SetLength(float length); // of the handle, as a fraction of the bar's length

    Ref<Object> _handle; // its place and length on the bar (its parent) show which part of the content is visible
    Event<float> _changed;

    void HearDown(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent&) override {}
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent&) override {}

private:
    void OnEnable() override;
    void Follow(const PointerEvent& event);
    void ShowValue();
    float _value = 1;
    float _length = 0.2f;
    Way _way = Way::Up;
    float _grip = 0;

    DESCRIBE(ScrollBar, Control, _value, _length, _way, _handle, _changed, Set, SetSilently, SetLength)
};

}
