#include "engine/ui/devices/whole_hand.h"
#include "engine/scene/time.h"
#include "engine/ui/fingers.h"
#include "engine/ui/second_tap.h"
#include <algorithm>
#include <utility>

// Children rest their whole hand on the screen while they write, and hold the tablet with the other hand. Where only
// one finger counts, the app hears nothing of the other touches. Some of them wait, because they may still turn out to
// be the finger. The others are taken for a resting hand. The table `Rows` decides this when a touch comes down. Acts()
// and Taps() decide when a waiting touch replaces the finger.
//
// In each frame BeginFrame comes first, then Take for each step of a touch: down, move or up. Choose comes last, and
// looks whether one that waits has acted.

namespace engine {

namespace {

std::vector<Finger> fingers; // the touches that count

/// A touch that nobody hears of.
struct Unheard {
    enum State : uint8_t {
        Waits,  // may still turn out to be the finger
        IsNext, // becomes the finger as soon as the present finger has ended
        IsHand, // until it is lifted and comes down anew
        IsLost  // a hand that was lifted just now, or that the screen has lost for a moment
    };
    int _touch;
    State _state;
    std::vector<Point> _way; // from where it came down
    Offer _found{};          // what a finger can do there
    float _age = 0;          // in seconds
    bool MayCount() const { return _state <= IsNext; }
    float Way() const { return Distance(_way.front(), _way.back()); }
};
std::vector<Unheard> unheard;

Finger* TheFinger() { return fingers.empty() || Input::AllowsSeveralTouches() ? nullptr : &fingers.front(); }

// In seconds. Two touches that come down within `AtOnce` count as simultaneous. A touch that comes down within
// `Together` after the finger can't tap in its place.
constexpr float AtOnce = 0.1f, Together = 0.35f;

/// Where a touch came down, and what a finger can do there.
struct Place {
    Point _at;
    Offer _found;
    bool _isLarge = false; // larger than a fingertip
};
Place PlaceOf(const Unheard& touch) { return {touch._way.front(), touch._found}; }

/// Returns the finger's place, to compare it with the place of another touch. `others` is the `_found` of that touch. A
/// finger that has been down for long probably won't tap. So its own `_found` then counts as no better than `others`.
Place PlaceOf(const Finger& finger, Offer others)
{
    const bool onlyLies = finger._found != Offer::Line && finger._age > LongestPress;
    return {finger._start, onlyLies ? std::min(finger._found, others) : finger._found};
}

/// Whether the first is the fingertip, and the second its hand. A fingertip lies where a line begins; else on something
/// that can be tapped or dragged; else above its hand.
bool IsTip(const Place& tip, const Place& hand)
{
    return tip._found != hand._found ? tip._found > hand._found : tip._at._y > hand._at._y;
}

// ---- a touch that comes down beside the finger ----

struct Row {
    bool (*_fits)(const Finger& first, const Place& second);
    Unheard::State _second; // IsNext: the first gives way
};

/// The first row that fits decides.
constexpr Row Rows[] = {
    // The second is larger than a fingertip.
    {[](const Finger&, const Place& second) { return second._isLarge; }, Unheard::IsHand},
    // The first is larger than a fingertip.
    {[](const Finger& first, const Place&) { return first._isHand; }, Unheard::IsNext},
    // The first has begun to drag or draw, and goes on.
    {[](const Finger& first, const Place&) { return !first.GivesWay() && first._still < AtOnce / 2; }, Unheard::IsHand},
    // Something depends on the first, such as a drag.
    // This row doesn't fit if the first lies still to aim in a game, and the second may press a button.
    {[](const Finger& first, const Place& second) {
         return !first.GivesWay() && !(first.Aims() && second._found >= Offer::Thing);
     },
     Unheard::Waits},
    // The first has lain on nothing for a while.
    {[](const Finger& first, const Place&) { return first._age > LongestTap && first._found == Offer::Nothing; },
     Unheard::IsNext},
    // Both tap together.
    {[](const Finger& first, const Place& second) { return first._age < AtOnce && first._found == second._found; },
     Unheard::Waits},
    // The first has found less to do than the second, or as much but lies below.
    {[](const Finger& first, const Place& second) { return IsTip(second, PlaceOf(first, second._found)); },
     Unheard::IsNext},
    // The first has found more, or as much but lies above.
    {[](const Finger&, const Place&) { return true; }, Unheard::Waits},
};

void Begin(int touch, Point at)
{
    Finger& finger = fingers.emplace_back();
    finger._touch = {touch, TouchPhase::Began, at, {}};
    finger._start = finger._stillAt = at;
    finger._found = Fingers::OfferAt(at);
    finger._way = {at};
}

void MoveTo(Finger& finger, Point at)
{
    finger._way.push_back(at);
    Touch& touch = finger._touch;
    touch._movement = touch._movement + at - touch._position;
    touch._position = at;
    if (touch._phase == TouchPhase::Resting)
        touch._phase = TouchPhase::Moved;
    finger._reach = std::max(finger._reach, Distance(at, finger._start));
    if (Distance(at, finger._stillAt) < DragBegins())
        return;
    finger._stillAt = at;
    finger._still = 0;
}

/// Treats all waiting touches as the hand of the finger that counts.
void TakeForHands()
{
    for (Unheard& touch : unheard)
        if (touch._state == Unheard::Waits)
            touch._state = Unheard::IsHand;
}

/// Whether a new touch is only a resting hand that the screen had lost for a moment.
bool IsLostHand(const Step& step)
{
    const auto lost = std::ranges::find_if(unheard, [&](const Unheard& touch) {
        return touch._state == Unheard::IsLost && SecondTap::IsNear(touch._way.back(), step._at);
    });
    if (lost == unheard.end())
        return false;
    lost->_touch = step._touch;
    lost->_state = Unheard::IsHand;
    return true;
}

/// False if the touch has to wait until the next frame.
bool ComeDown(const Step& step)
{
    Finger* finger = TheFinger();
    const auto hasTappedThere = [&](const Finger& other) {
        return other.HasEnded() && (finger || SecondTap::IsNear(other._start, step._at));
    };
    // If another touch has just come down or tapped, this one waits for the next frame: only then do the effects show.
    if ((finger && finger->_touch._phase == TouchPhase::Began) || std::ranges::any_of(fingers, hasTappedThere))
        return false;
    if (IsLostHand(step))
        return true;
    const Place place{step._at, Fingers::OfferAt(step._at), step._isHand};
    Unheard::State state = Unheard::Waits;
    if (finger) {
        state = std::ranges::find_if(Rows, [&](const Row& row) { return row._fits(*finger, place); })->_second;
        if (state == Unheard::IsNext) {
            finger->GiveWay();
            TakeForHands();
            return false;
        }
    }
    if (state == Unheard::Waits)
        for (Finger& other : fingers)
            other._isAlone = false;
    const bool isFirst = Input::AllowsSeveralTouches() || std::ranges::none_of(unheard, &Unheard::MayCount);
    if (!finger && isFirst && SecondTap::IsHeardAt(step._at))
        return Begin(step._touch, step._at), true;
    unheard.push_back({step._touch, state, {step._at}, place._found});
    return true;
}

// ---- one that waits ----

/// Returns true if the touch seems to be a fingertip, and `hand` the resting hand that came down before it. The two
/// then lie at about the same height, and neither has found more to do than the other.
bool FollowsItsHand(const Unheard& touch, const Finger& hand)
{
    constexpr float Steepest = 0.35f;
    const Point aside = touch._way.back() - hand._touch._position;
    return hand._age - touch._age > AtOnce && touch._found == PlaceOf(hand, touch._found)._found &&
           std::abs(aside._y) < Steepest * std::abs(aside._x);
}

/// Returns true if a waiting touch has begun to drag. A resting hand also moves while its finger draws. So a touch that
/// isn't the fingertip only drags if the finger lies still, or moves without any effect.
bool Drags(const Unheard& touch, const Finger* finger)
{
    if (!finger)
        return touch.Way() > DragBegins();
    if (finger->Aims())
        return touch.Way() > HandSlips();
    const Place place = PlaceOf(*finger, touch._found);
    if (IsTip(PlaceOf(touch), place) || FollowsItsHand(touch, *finger))
        return touch.Way() > DragBegins();
    const bool isStill = finger->_still >= touch._age;
    const float least = touch._found < place._found ? HandSlips() : 2 * DragBegins();
    return touch.Way() > least && (isStill || finger->SlidesInVain());
}

/// Returns true if a waiting touch that is lifted now counts as a tap. A touch that came down together with the finger
/// doesn't. A touch on empty paper doesn't either if the finger came down where a line begins.
bool Taps(const Unheard& touch, const Finger& finger)
{
    const bool tapsPaper = touch._found == Offer::Nothing && finger._found == Offer::Line;
    const bool isMeant = touch._found > Offer::Nothing || touch._age < LongestTap; // not a thumb that only lay there
    return touch._age < LongestPress && !tapsPaper && finger._age > touch._age + Together &&
           (finger.GivesWay() || (finger.Aims() ? isMeant : IsTip(PlaceOf(touch), PlaceOf(finger, touch._found))));
}

/// A touch on something that has only just appeared has to wait, because it may be the second tap of a child who taps
/// twice. Returns true if the touch has lasted too long for that.
bool Stays(const Unheard& touch)
{
    constexpr float QuickTap = 0.25f;
    return touch._age > QuickTap && SecondTap::IsHeardAt(touch._way.back());
}

bool Acts(const Unheard& touch, const Finger* finger)
{
    return touch.MayCount() && (Drags(touch, finger) || (!finger && Stays(touch)));
}

void Count(const Unheard& touch)
{
    Begin(touch._touch, touch._way.front());
    fingers.back()._mayClick = touch.Way() < DragBegins();
    for (const Point at : touch._way)
        MoveTo(fingers.back(), at);
}

bool TakeUnheard(std::vector<Unheard>::iterator touch, const Step& step)
{
    if (step._kind < Step::Up) {
        if (step._isHand)
            touch->_state = Unheard::IsHand;
        touch->_way.push_back(step._at);
        return true;
    }
    if (!touch->MayCount()) {
        touch->_state = Unheard::IsLost;
        touch->_touch = -1;
        touch->_age = 0;
        return true;
    }
    Finger* finger = TheFinger();
    const bool isNext = touch->_state == Unheard::IsNext || Acts(*touch, finger) || (finger && Taps(*touch, *finger));
    if (step._kind == Step::Up && isNext) {
        touch->_state = Unheard::IsNext; // this step waits until the touch is the finger
        return false;
    }
    if (finger)
        finger->_isAlone = true; // the other touch was its hand
    else
        SecondTap::End(touch->_way.front());
    unheard.erase(touch);
    return true;
}

// ---- one that counts ----

bool TakeCounting(Finger& finger, const Step& step)
{
    if (finger.HasEnded())
        return step._kind != Step::Down;
    finger._isHand |= step._isHand;
    if (step._kind < Step::Up)
        return MoveTo(finger, step._at), true;
    TouchPhase& phase = finger._touch._phase;
    if (phase == TouchPhase::Began)
        return false;
    phase = step._kind == Step::Up ? TouchPhase::Ended : TouchPhase::Cancelled;
    return true;
}

void NoteEnd(const Finger& finger)
{
    finger._gaveWay ? SecondTap::TakeBack() : SecondTap::End(finger._touch._position);
    if (finger._touch._phase == TouchPhase::Ended) // and wasn't cancelled
        TakeForHands();
}

}
// ---- in each frame ----

void WholeHand::BeginFrame()
{
    constexpr float Moment = 0.1f;
    const float passed = std::min(Time::UnscaledFrame(), Moment); // nobody taps longer because a frame takes long
    for (const Finger& finger : fingers)
        if (finger.HasEnded())
            NoteEnd(finger);
    std::erase_if(fingers, [](const Finger& finger) { return finger.HasEnded(); });
    for (Finger& finger : fingers) {
        finger._touch._phase = TouchPhase::Resting;
        finger._touch._movement = {};
        finger._way.clear();
        finger._age += passed;
        finger._still += passed;
    }
    for (Unheard& touch : unheard)
        touch._age += passed;
    std::erase_if(unheard, [](const Unheard& t) { return t._state == Unheard::IsLost && t._age > Moment; });
}

bool WholeHand::Take(const Step& step)
{
    if (const auto known = std::ranges::find(unheard, step._touch, &Unheard::_touch); known != unheard.end())
        return TakeUnheard(known, step);
    if (Finger* finger = Fingers::Find(step._touch))
        return TakeCounting(*finger, step);
    return step._kind != Step::Down || ComeDown(step);
}

void WholeHand::Choose()
{
    Finger* finger = TheFinger();
    if (finger && finger->HasEnded())
        return;
    auto next = std::ranges::find(unheard, Unheard::IsNext, &Unheard::_state);
    if (next == unheard.end())
        next = std::ranges::find_if(unheard, [=](const Unheard& touch) { return Acts(touch, finger); });
    if (next == unheard.end()) {
        if (finger && finger->IsNeeded())
            TakeForHands();
        return;
    }
    next->_state = Unheard::IsNext;
    if (finger)
        return finger->GiveWay();
    const Unheard chosen = std::move(*next);
    unheard.erase(next);
    Count(chosen);
}

void WholeHand::TakeAway()
{
    Pointers::CancelAll();
    unheard.clear();
}

void WholeHand::Reset()
{
    TakeAway();
    fingers.clear();
}

// ---- what others ask ----

void Finger::GiveWay()
{
    _touch._phase = TouchPhase::Cancelled;
    _gaveWay = true;
    unheard.push_back({_touch._id, Unheard::IsHand, {_touch._position}, _found, _age});
}

std::vector<Finger>& Fingers::All() { return fingers; }
Finger* Fingers::Find(int touch)
{
    const auto known = std::ranges::find(fingers, touch, [](const Finger& finger) { return finger._touch._id; });
    return known != fingers.end() ? &*known : nullptr;
}
Point Fingers::PlaceOf(int touch)
{
    if (const Finger* finger = Find(touch))
        return finger->_touch._position;
    const auto known = std::ranges::find(unheard, touch, &Unheard::_touch);
    return known != unheard.end() ? known->_way.back() : Point{};
}

}
