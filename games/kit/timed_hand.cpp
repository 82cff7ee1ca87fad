#include "games/kit/timed_hand.h"
#include "engine/scene/time.h"

COMPONENT(TimedHand);

void TimedHand::PressNow()
{
    constexpr double LongEnoughToSee = 0.3;
    _pressesUntil = Time::Now() + LongEnoughToSee;
}

void TimedHand::OnFrame()
{
    constexpr float Quick = 40;
    const float goal = Time::Now() < _pressesUntil ? 1 : 0;
    _pressed += (goal - _pressed) * std::min(Quick * Time::Frame(), 1.0f);
    _ring->SetScale(_pressed);
    _finger->SetScale(1.25f - 0.25f * _pressed);
}
