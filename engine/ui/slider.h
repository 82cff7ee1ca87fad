#pragma once
#include "engine/ui/control.h"

namespace engine {

enum class Way : uint8_t { ToRight, ToLeft, Up, Down };
DESCRIBE_ENUM(Way, ToRight, ToLeft, Up, Down)

/// A value between two limits, set by a handle on a bar.
class Slider final : public Control, public HearsDrag {
public:
    void Set(float value);         // raises the event if it changed
    void SetSilently(float value); // no event
    void SetLimits(float lowest, float highest);
    void SetLowest(float lowest);
    void SetHighest(float highest);
    float Part() const; // 0 to 1

    float _value = 0;
    float _lowest = 0;
    float _highest = 1;
    bool _whole = false; // whole numbers only
    Way _way = Way::ToRight;
    Ref<Object> _fill;   // stretched from the start to the value
    Ref<Object> _handle; // moved along its parent
    Event<float> _changed;
    Event<float> _letGo; // the finger has left it

    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void OnEnable() override;
    void Follow(const PointerEvent& event);
    void ShowValue();
    Point _grip; // where the finger holds the handle

    DESCRIBE(Slider, Control, _value, _lowest, _highest, _whole, _way, _fill, _handle, _changed, _letGo, Set,
             SetSilently, SetLowest, SetHighest)
};

/// Shows and moves the visible part of something longer.
class ScrollBar final : public Control, public HearsDrag {
public:
    void Set(float value); // 0 to 1
    void SetSilently(float value);
    void SetLength(float length); // of the handle, as a part of the bar

    float _value = 0;
    float _length = 0.2f;
    Way _way = Way::Up;
    Ref<Object> _handle;
    Event<float> _changed;

    void HearDown(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void OnEnable() override;
    void ShowValue();
    float _grip = 0;

    DESCRIBE(ScrollBar, Control, _value, _length, _way, _handle, _changed, Set, SetSilently, SetLength)
};

}
