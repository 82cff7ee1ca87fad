#pragma once
#include "engine/ui/control.h"

namespace engine {

class ToggleGroup;

/// On or off.
class Toggle final : public Control, public HearsClick {
public:
    bool IsOnNow() const { return _value; }
    void Set(bool value);         // raises the event if this is new
    void SetSilently(bool value); // no event
    void Flip();

    bool _value = false;
    Ref<Object> _mark;    // shown while on
    Ref<Object> _offMark; // shown while off
    Ref<ToggleGroup> _group;
    Event<bool> _changed;

    void HearClick(const PointerEvent& event) override;

private:
    void OnEnable() override;
    void OnDisable() override;
    void ShowValue();

    DESCRIBE(Toggle, Control, _value, _mark, _offMark, _group, _changed, Set, SetSilently, Flip)
};

/// At most one of its toggles is on.
class ToggleGroup final : public Component {
public:
    Toggle* Chosen() const; // none: all are off
    void AllOff();
    const std::vector<Ref<Toggle>>& Toggles() const { return _toggles; }

    bool _mayBeOff = false; // a tap on the chosen one switches it off
    Event<Ref<Toggle>> _changed;

private:
    friend class Toggle;
    void Joined(Toggle& toggle);
    void Left(Toggle& toggle);
    void Switched(Toggle& toggle);
    std::vector<Ref<Toggle>> _toggles; // showing ones

    DESCRIBE(ToggleGroup, Component, _mayBeOff, _changed, AllOff)
};

}
