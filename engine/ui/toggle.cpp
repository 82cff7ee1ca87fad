#include "engine/ui/toggle.h"
#include <algorithm>

namespace engine {

COMPONENT(Toggle);
COMPONENT(ToggleGroup);

// ---- one ----

void Toggle::OnEnable()
{
    Control::OnEnable();
    if (_group)
        _group->Join(*this);
    ShowValue();
}
void Toggle::OnDisable()
{
    Control::OnDisable();
    if (_group)
        _group->Leave(*this);
}

void Toggle::ShowValue()
{
    if (_mark)
        _mark->SetShown(_value);
    if (_offMark)
        _offMark->SetShown(!_value);
}

bool Toggle::Change(bool value)
{
    if (value == _value || (!value && _group && _group->Needs(*this)))
        return false;
    _value = value;
    ShowValue();
    return true;
}
void Toggle::SetSilently(bool value)
{
    if (Change(value) && value && _group)
        _group->SwitchOffOthers(*this, false);
}
void Toggle::Set(bool value)
{
    if (!Change(value))
        return;
    const Ref<ToggleGroup> group = _group;
    if (value && group)
        group->SwitchOffOthers(*this, true);
    _changed.Raise(_value);
    if (value && group)
        group->_changed.Raise(this);
}
void Toggle::Flip() { Set(!_value); }

void Toggle::SetGroup(ToggleGroup* group)
{
    if (_group)
        _group->Leave(*this);
    _group = group;
    if (group && IsShown() && IsOn())
        group->Join(*this);
}

void Toggle::HearClick(const PointerEvent&)
{
    if (IsUsable())
        Flip();
}

// ---- several ----

void ToggleGroup::Join(Toggle& toggle)
{
    if (std::find(_toggles.begin(), _toggles.end(), Ref<Toggle>(&toggle)) == _toggles.end())
        _toggles.push_back(&toggle);
    if (toggle._value)
        SwitchOffOthers(toggle, true);
}
void ToggleGroup::Leave(Toggle& toggle) { std::erase(_toggles, Ref<Toggle>(&toggle)); }

Toggle* ToggleGroup::Chosen() const
{
    for (const Ref<Toggle>& toggle : _toggles)
        if (toggle && toggle->_value)
            return toggle.Get();
    return nullptr;
}

/// Whether the toggle has to stay on, as the group would be left without any.
bool ToggleGroup::Needs(const Toggle& toggle) const
{
    const auto isOtherOn = [&](const Ref<Toggle>& other) { return other && other.Get() != &toggle && other->_value; };
    return IsOn() && !_mayBeOff && std::none_of(_toggles.begin(), _toggles.end(), isOtherOn);
}

void ToggleGroup::SwitchOffOthers(const Toggle& chosen, bool tell)
{
    if (!IsOn())
        return;
    const std::vector<Ref<Toggle>> toggles = _toggles;
    for (const Ref<Toggle>& toggle : toggles)
        if (toggle && toggle.Get() != &chosen)
            tell ? toggle->Set(false) : toggle->SetSilently(false);
}

}
