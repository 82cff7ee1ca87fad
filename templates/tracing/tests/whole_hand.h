#pragma once
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"

/// Children write with the side of their hand on the glass: right of the fingertip and below, moving along. It comes so
/// many seconds before the finger, or, below 0, after it.
inline void WriteWithWholeHand(const std::vector<Point>& line, float handsLead, Point aside = {450, -350})
{
    constexpr int Side = 2;
    constexpr float Step = 20;
    const auto lay = [&] { Input::InjectDown(line[0] + aside, Side); };
    if (handsLead > 0) {
        lay();
        SteppedClock::Wait(handsLead);
    }
    Hand::Press(line[0]);
    if (handsLead < 0) {
        SteppedClock::Wait(-handsLead);
        lay();
    }
    Point at = line[0];
    for (const Point next : line)
        while (at != next) {
            at = Towards(at, next, Step);
            Input::InjectMove(at);
            Input::InjectMove(at + aside, Side);
            SteppedClock::Step();
        }
    Hand::Release();
    Input::InjectUp(Side);
    SteppedClock::Wait(0.05);
}

constexpr float HandsLeads[] = {0.05f, 0.2f, 0.4f, 1, -0.05f, -0.3f};
