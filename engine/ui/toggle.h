#pragma once
#include "engine/ui/control.h"

namespace engine {

class ToggleGroup;

/// On or off. A tap changes it.
class Toggle final : public Control, public HearsClick {
public:
    bool Value() const { return _value; }
    void Set(bool value);         // raises the event if this is new
    void SetSilently(bool value); // no event
    void Flip();
    void SetGroup(ToggleGroup* group);

    Ref<Object> _mark;    // shown while on
    Ref<Object> _offMark; // shown while off
    Event<bool> _changed;

    void HearClick(const PointerEvent& event) override;

private:
    friend class ToggleGroup;
    void OnEnable() override;
    void OnDisable() override;
    bool Change(bool value);
    void ShowValue();
    bool _value = false;
    Ref<ToggleGroup> _group;

    DESCRIBE(Toggle, Control, _value, _mark, _offMark, _group, _changed, Set, SetSilently, Flip)
};

/// At most one of its toggles is on. A tap on that one doesn't switch it off, unless _mayBeOff is set.
class ToggleGroup final : public Component {
public:
    Toggle* Chosen() const;                                              // null if all are off
    const std::vector<Ref<Toggle>>& Toggles() const { return _toggles; } // those that are shown

    bool _mayBeOff = false; // a tap on the chosen toggle switches it off
    Event<Ref<Toggle>> _changed;

private:
    friend class Toggle;
    void Join(Toggle& toggle);
    void Leave(Toggle& toggle);
    bool Needs(const Toggle& toggle) const;
    void SwitchOffOthers(const Toggle& chosen, bool tell);
    std::vector<Ref<Toggle>> _toggles;

    DESCRIBE(ToggleGroup, Component, _mayBeOff, _changed)
};

}
