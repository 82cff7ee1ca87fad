#include "games/kit/timed_hand.h"
#include "engine/scene/time.h"

COMPONENT(TimedHand);

void TimedHand::PressFor(float seconds) { _pressesUntil = std::max(_pressesUntil, Time::Now() + seconds); }
bool TimedHand::IsPressing() const { return Time::Now() < _pressesUntil; }

void TimedHand::OnFrame()
{
    constexpr float Quick = 40;
    _pressed += (float(IsPressing()) - _pressed) * std::min(Quick * Time::Frame(), 1.0f);
    _ring->SetScale(_pressed);
    _finger->SetScale(1.25f - 0.25f * _pressed);
}
