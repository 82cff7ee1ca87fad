#include "activities/jigsaw/piece_behaviours.h"
#include <algorithm>
#include <cmath>

namespace jigsaw {

COMPONENT(TranslateMgr);
COMPONENT(ColorAnimator);
COMPONENT(ActualImageObjController);

void TranslateMgr::JumpTo(Point place)
{
    TargetPos = place;
    StartShatter = false;
    Owner().SetAnchored(place);
}

void TranslateMgr::OnFrame()
{
    constexpr float Haste = 20;
    if (!StartShatter)
        return;
    Owner().SetAnchored(Lerp(Owner().Anchored(), TargetPos, std::min(Time::Frame() * Haste, 1.0f)));
    if (Distance(Owner().Anchored(), TargetPos) < 0.5f)
        JumpTo(TargetPos);
}

void ColorAnimator::StartEffect(Graphic* picture, Colour effectColor, int noOfTimesToBlink, float blinkSpeed)
{
    if (!picture || noOfTimesToBlink < 1 || blinkSpeed <= 0)
        return;
    if (_picture && _picture.Get() != picture)
        _picture->SetTint({});
    _picture = picture;
    _effectColor = effectColor;
    _noOfTimesToBlink = noOfTimesToBlink;
    _blinkSpeed = blinkSpeed;
    if (!IsPlaying())
        _blinking = Start(Blink());
}

void ColorAnimator::ResetAnimator()
{
    if (_picture)
        _picture->SetTint({});
    _picture = nullptr;
    Stop(_blinking);
}

Routine ColorAnimator::Blink()
{
    for (int blinks = 0; blinks <= _noOfTimesToBlink; ++blinks) {
        co_await FadeTo(_effectColor);
        co_await FadeTo({});
    }
    ResetAnimator();
}

Routine ColorAnimator::FadeTo(Colour goal)
{
    constexpr float NearEnough = 0.3f;
    while (_picture) {
        const Colour was = _picture->Tint();
        const float step = Time::Frame() * 2 * _blinkSpeed;
        const Colour now{Towards(was._r, goal._r, step), Towards(was._g, goal._g, step), Towards(was._b, goal._b, step),
                         was._a};
        _picture->SetTint(now);
        co_await NextFrame();
        if (std::max({std::abs(now._r - goal._r), std::abs(now._g - goal._g), std::abs(now._b - goal._b)}) < NearEnough)
            co_return;
    }
}

}
