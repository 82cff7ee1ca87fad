#include "engine/ui/slider.h"
#include "engine/ui/canvas.h"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Slider);
COMPONENT(ScrollBar);

// ---- bars ----

static bool IsAcross(Way way) { return way == Way::ToRight || way == Way::ToLeft; }
static bool IsBackwards(Way way) { return way == Way::ToLeft || way == Way::Down; }

/// Where the finger is between the bar's start (0) and its end (1).
static float PartAt(const Object& bar, const PointerEvent& event, Way way)
{
    const Rectangle area = bar.LocalRect();
    const Point place = event.PlaceOn(bar);
    const float length = IsAcross(way) ? area._width : area._height;
    const float from = IsAcross(way) ? place._x - area._x : place._y - area._y;
    const float part = length > 0 ? from / length : 0;
    return IsBackwards(way) ? 1 - part : part;
}

/// Stretches the object over this part of its parent, in the bar's direction.
static void Stretch(const Ref<Object>& object, Way way, float from, float to)
{
    if (!object)
        return;
    if (IsBackwards(way)) {
        const float start = 1 - to;
        to = 1 - from;
        from = start;
    }
    Point min = object->AnchorMin(), max = object->AnchorMax();
    (IsAcross(way) ? min._x : min._y) = from;
    (IsAcross(way) ? max._x : max._y) = to;
    object->SetAnchors(min, max);
}

// ---- slider ----

void Slider::OnEnable()
{
    Control::OnEnable();
    ShowValue();
}

float Slider::Part() const { return _highest > _lowest ? Clamp((_value - _lowest) / (_highest - _lowest), 0, 1) : 0; }

void Slider::ShowValue()
{
    Stretch(_fill, _way, 0, Part());
    Stretch(_handle, _way, Part(), Part());
}

bool Slider::Change(float value)
{
    if (std::isnan(value))
        return false;
    value = std::max(_lowest, std::min(value, _highest));
    value = _whole ? std::round(value) : value;
    const bool isNew = value != _value;
    _value = value;
    ShowValue();
    return isNew;
}
void Slider::SetSilently(float value) { Change(value); }
void Slider::Set(float value)
{
    if (Change(value))
        _changed.Raise(_value);
}
void Slider::SetLimits(float lowest, float highest)
{
    _lowest = lowest;
    _highest = highest;
    Set(_value);
}

static const Object& BarOf(const Control& control, const Ref<Object>& handle)
{
    return handle && handle->Parent() ? *handle->Parent() : control.Owner();
}

void Slider::HearDown(const PointerEvent& event)
{
    Control::HearDown(event);
    if (!IsPressed())
        return;
    const bool onHandle = _handle && Contains(_handle->LocalRect(), event.PlaceOn(*_handle));
    _grip = onHandle ? PartAt(BarOf(*this, _handle), event, _way) - Part() : 0;
    Follow(event);
}
void Slider::HearDrag(const PointerEvent& event)
{
    if (IsPressed())
        Follow(event);
}
void Slider::Follow(const PointerEvent& event)
{
    Set(_lowest + (PartAt(BarOf(*this, _handle), event, _way) - _grip) * (_highest - _lowest));
}
void Slider::HearUp(const PointerEvent& event)
{
    const bool wasPressed = IsPressed();
    Control::HearUp(event);
    if (wasPressed)
        _letGo.Raise(_value);
}

// ---- scroll bar ----

void ScrollBar::OnEnable()
{
    Control::OnEnable();
    ShowValue();
}
void ScrollBar::ShowValue()
{
    const float from = _value * (1 - _length);
    Stretch(_handle, _way, from, from + _length);
}
void ScrollBar::SetSilently(float value)
{
    _value = Clamp(value, 0, 1);
    ShowValue();
}
void ScrollBar::Set(float value)
{
    const float old = _value;
    SetSilently(value);
    if (_value != old)
        _changed.Raise(_value);
}
void ScrollBar::SetLength(float length)
{
    _length = Clamp(length, 0.05f, 1); // always large enough to be seen
    ShowValue();
}

void ScrollBar::HearDown(const PointerEvent& event)
{
    Control::HearDown(event);
    if (!IsPressed())
        return;
    const float from = _value * (1 - _length), at = PartAt(BarOf(*this, _handle), event, _way);
    _grip = at >= from && at <= from + _length ? at - from : _length / 2;
    Follow(event);
}
void ScrollBar::HearDrag(const PointerEvent& event)
{
    if (IsPressed())
        Follow(event);
}
void ScrollBar::Follow(const PointerEvent& event)
{
    if (_length < 1)
        Set((PartAt(BarOf(*this, _handle), event, _way) - _grip) / (1 - _length));
}

}
