#include "templates/tracing/dots/tracing_toucher.h"
#include "engine/motion/tween.h"
#include <utility>

namespace tracing {

COMPONENT(TracingToucher);

void TracingToucher::Populate(int index, int pathIndex, DotColours colours, Listener onTouched)
{
    _index = index;
    _pathIndex = pathIndex;
    _colours = colours;
    _onTouched = std::move(onTouched);
    UnTouch();
}

void TracingToucher::SetEnableTouch(bool enable)
{
    _enableTouch = _parentImage->_takesTouches = _childImage->_takesTouches = enable;
    if (enable && !_isTouched)
        SetColor(_colours._enabled);
}

void TracingToucher::Touched()
{
    _isTouched = true;
    SetColor(_colours._final);
    Tween::ScaleTo(_childImage->Owner(), _touchedScale, 0.15f);
}

void TracingToucher::UnTouch()
{
    _isTouched = false;
    SetColor(_colours._initial);
    SetEnableTouch(false);
    Tween::StopAll(_childImage->Owner());
    _childImage->Owner().SetScale(1);
}

void TracingToucher::HearEnter(const PointerEvent& event)
{
    _isCursorOn = true;
    if (_enableTouch && !_isTouched)
        _onTouched(*this, event);
}

}
