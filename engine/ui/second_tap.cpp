#include "engine/ui/second_tap.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "engine/ui/fingers.h"
#include "engine/ui/leeway.h"
#include <algorithm>
#include <utility>

namespace engine {

// ---- when ----

/// Real time, because popups stop game time. A frame counts as at most 0.1 s. During a longer frame the screen doesn't
/// change, so the child can't see yet what the first tap has brought up.
static double now = 0;
static FramePart counting{Phase::Input, -1, [] { now += std::min(Time::UnscaledFrame(), 0.1f); }};

bool TapRow::GoesOn() const
{
    constexpr double Pause = 0.5, Longest = 1;
    return now - _lastEnd < Pause && now - _firstEnd < Longest;
}
bool TapRow::IsQuick() const
{
    constexpr double Half = 0.55; // half a second, and half a frame of a slow tablet
    return now - _lastBegin < Half || now - _lastEnd < Half / 2;
}
void TapRow::Begin()
{
    _isFirst = true;
    _lastBegin = now;
}
void TapRow::End()
{
    _lastEnd = now;
    (std::exchange(_isFirst, false) ? _firstEnd : _lastBegin) = now;
}

// ---- where ----

namespace {
struct Tapped {
    TapRow _row;
    Point _place;
    bool _wasOnUi = false;
    Ref<Object> _heardBy;
    std::vector<std::pair<Ref<Object>, Point3>> _inReach; // what a finger could touch as the first tap began, and where
};
Tapped last, before;
}

bool SecondTap::IsNear(Point one, Point other) { return Distance(one, other) < Leeway::SameSpot(); }

bool SecondTap::IsMeant(const Object* element, const Object* listener, Point at)
{
    if (!last._row.GoesOn() || !IsNear(at, last._place))
        return true;
    if (!element)
        return !last._wasOnUi;
    return !listener || last._heardBy == listener ||
           std::ranges::any_of(last._inReach, [&](const auto& seen) { return IsInside(seen.first.Get(), listener); });
}

bool SecondTap::HasCome(const Object& listener, Point at)
{
    constexpr float Wobble = 75;
    const auto hasMoved = [&](const auto& seen) {
        return IsInside(seen.first.Get(), &listener) && Distance(seen.first->WorldPosition(), seen.second) > Wobble;
    };
    return last._row.GoesOn() && IsNear(at, last._place) && last._heardBy.Get() != &listener &&
           std::ranges::any_of(last._inReach, hasMoved);
}

bool SecondTap::Repeats(const Object& listener)
{
    return last._heardBy.Get() == &listener && last._row.GoesOn() && last._row.IsQuick();
}

void SecondTap::Begin(const Object* element, const Object* listener, Point at)
{
    before = last;
    // A quick second tap on something that hears no taps, such as a loading screen, doesn't begin a new row.
    if (element && !listener && last._row.GoesOn())
        return;
    last._row.Begin();
    last._place = at;
    last._wasOnUi = element;
    last._heardBy = const_cast<Object*>(listener);
    last._inReach.clear();
    for (const Ref<Object>& element : ElementsInReach(at))
        last._inReach.emplace_back(element, element->WorldPosition());
}

void SecondTap::End(Point at)
{
    if (IsNear(at, last._place))
        last._row.End();
}
void SecondTap::Reset() { last._row.Reset(); }
void SecondTap::TakeBack() { last = before; }

}
