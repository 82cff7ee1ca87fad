#include "activities/page/empty_full/tween_effect_2d.h"

namespace empty_full {

COMPONENT(TweenEffect2D);

void TweenEffect2D::OnEnable()
{
    if (_playAutomatically)
        Play();
}

bool TweenEffect2D::Begin()
{
    const bool turns = _tweenType == TweenType::kRotate && (x || y || z);
    const bool swells = _tweenType == TweenType::kScale && (x || y);
    if (!turns && !swells)
        return false;
    const Point3 now = Owner().Scale();
    _tweenObj.Stop();
    _tweenObj = turns ? Tween::TurnTo(Owner(), float(_angle), 0.2f)
                      : Tween::ScaleTo(Owner(), {x ? _to._x : now._x, y ? _to._y : now._y, now._z}, _time);
    return true;
}

void TweenEffect2D::Play()
{
    if (!Begin())
        return;
    if (_speed > 0)
        _tweenObj.Speed(_speed);
    if (_pingPong)
        _tweenObj.ThereAndBack(_pingPongCount ? _pingPongCount : _loopCount);
    else if (_loopCount != 0 && _loopCount != 1)
        _tweenObj.Repeat(_loopCount);
    _tweenObj.Then([this] { OnComplete.Raise(); });
}

void TweenEffect2D::Stop(bool reset) { reset ? _tweenObj.Stop() : _tweenObj.Pause(); }

}
