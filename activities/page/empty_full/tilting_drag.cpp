#include "activities/page/empty_full/tilting_drag.h"
#include "engine/motion/tween.h"
#include "engine/ui/taps_in_vain.h"
#include <algorithm>

namespace empty_full {

void TiltingDrag::HearDragBegin(const PointerEvent& event)
{
    _isDragging = MayBeDragged();
    if (!_isDragging)
        return;
    StopAll(); // it may be on its way back
    Tween::StopAll(Owner());
    _angle = std::clamp(Owner().Angles()._z, _minRotZ, _maxRotZ);
    _grip = Pointers::PlaceOn(*Owner().Parent(), event._start) - Owner().Anchored();
}

void TiltingDrag::HearDrag(const PointerEvent& event)
{
    if (!_isDragging)
        return;
    const float step = (event._movement._y > 0 ? 1 : -1) * Time::Frame();
    const Point place = _followTouch ? event.PlaceOn(*Owner().Parent()) - _grip
                                     : Owner().Anchored() + Point{-_movSpeed, _movSpeed} * step;
    Owner().SetAnchored({std::clamp(place._x, _movMinLimit._x, _movMaxLimit._x),
                         std::clamp(place._y, _movMinLimit._y, _movMaxLimit._y)});
    _angle = std::clamp(_angle + _rotSpeed * step, _minRotZ, _maxRotZ);
    Owner().SetAngle(_angle);
    Dragging();
}

bool TiltingDrag::CanBeLiftedTo(float height) const
{
    constexpr float Patience = 30; // seconds
    const float way = height - Owner().Anchored()._y;
    return _movMaxLimit._y >= height && (_followTouch || way <= _movSpeed * Patience);
}

void TiltingDrag::HearDragEnd(const PointerEvent&)
{
    if (Owner().Anchored() == _origPos) // it didn't follow the finger: something else has to be done first
        TapsInVain::NoteInVain();
    LetGo();
}

void TiltingDrag::GlideHome()
{
    TapsInVain::NoteInVain();
    Start(ReturnToRest());
}

void TiltingDrag::LetGo()
{
    if (!_isDragging)
        return;
    _isDragging = false;
    EndDrag();
}

Routine TiltingDrag::MoveAndTilt(Point place, float angle)
{
    Tween::TurnTo(Owner(), angle, _returnTime);
    co_await Tween::MoveAnchored(Owner(), place, _returnTime);
}

}
