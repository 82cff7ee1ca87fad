#include "games/kit/timed_hand.h"
#include "engine/scene/time.h"
#include <utility>

COMPONENT(TimedHand);

void TimedHand::PressFor(float seconds) { _pressesUntil = std::max(_pressesUntil, Time::Now() + seconds); }
bool TimedHand::IsPressing() const { return Time::Now() < _pressesUntil; }

bool TimedHand::TapAt(bool isMoment)
{
    constexpr float Tap = 0.3f, UntilTheChildHas = 1.2f;
    if (isMoment && !std::exchange(_wasMoment, isMoment)) {
        PressFor(Tap);
        _stopsUntil = Time::Now() + UntilTheChildHas;
    }
    _wasMoment = isMoment;
    return Time::Now() < _stopsUntil;
}

void TimedHand::OnFrame()
{
    constexpr float Quick = 40;
    _pressed += (float(IsPressing()) - _pressed) * std::min(Quick * Time::Frame(), 1.0f);
    _ring->SetScale(_pressed);
    _finger->SetScale(1.25f - 0.25f * _pressed);
}
