#pragma once
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include <fmt/format.h>
#include <gtest/gtest.h>

/// Draws a line with a finger while the side of the hand lies on the screen, as it often does when children write.
/// - `handsLead`: how many seconds the hand comes down before the finger; negative if the finger comes down first
/// - `aside`: the place of the hand, measured from the fingertip
/// - `slides`: true if the hand moves along with the finger
inline void WriteWithWholeHand(const std::vector<Point>& line, float handsLead, Point aside = {450, -350},
                               bool slides = true)
{
    constexpr int Side = 2;
    constexpr float Step = 20;
    const auto lay = [&] { Input::InjectDown(line[0] + aside, Side); };
    if (handsLead >= 0) {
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
            if (slides)
                Input::InjectMove(at + aside, Side);
            SteppedClock::Step();
        }
    Hand::Release();
    Input::InjectUp(Side);
    SteppedClock::Wait(0.2);
}

constexpr float HandsLeads[] = {0.05f, 0.2f, 0.4f, 1, -0.05f, -0.3f};

/// Tests whether a child can write while a hand lies on the screen. Pass a function that writes a letter, for example,
/// and then checks that the app has accepted the letter:
///
///     WriteWithEachHand([](const auto& draw) { draw(firstLine); draw(secondLine); EXPECT_TRUE(...); });
///
/// Your function is called many times, each time with the hand in another place or with another timing.
inline void WriteWithEachHand(Function<void(Function<void(const std::vector<Point>& line)>)> writeAll)
{
    constexpr Point Places[] = {{450, -350}, {-200, -350}, {-450, -350}, {-250, 0},
                                {-450, 0},   {450, 0},     {-300, 250},  {300, 250}};
    for (const Point aside : Places)
        for (const float lead : {0.1f, 0.f, -0.1f, -0.5f})
            for (const bool slides : {false, true}) {
                SCOPED_TRACE(fmt::format("a hand at {} {}, {} s before, {}", aside._x, aside._y, lead, slides));
                writeAll([=](const std::vector<Point>& line) { WriteWithWholeHand(line, lead, aside, slides); });
            }
}
