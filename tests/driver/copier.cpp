#include "copier.h"
#include "engine/scene/random.h"
#include "engine/scene/time.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/image.h"

// ---- what the child sees ----

/// Whether the object is on a game's splash screen. A hand there shows what the finger will have to do later, not now.
static bool IsOnSplash(const Object& object)
{
    return object.NameText() == "Stage" || (object.Parent() && IsOnSplash(*object.Parent()));
}

static bool IsSeen(const Image& picture)
{
    return picture.Opacity() > 0.5f &&
           Length(Hand::PlaceOf(picture.Owner(), {1, 0, 0}) - Hand::PlaceOf(picture.Owner(), {})) > 0.1f;
}

std::optional<ShownHand> ShownHand::Find(int which)
{
    for (const Image& picture : All<Image>()) {
        const Object* finger = picture.Owner().Parent();
        if (!finger || finger->NameText() != "Finger" || !IsSeen(picture) || IsOnSplash(*finger))
            continue;
        if (const Object* ring = finger->Parent()->Find("Ring"); ring && which-- == 0)
            return ShownHand{Hand::Middle(*finger->Parent()), ring->Scale()._x > 0.5f};
    }
    return {};
}

void SlowEyes::Blink() { _late = Random::Number(0.3f, 0.5f); }

std::optional<ShownHand> SlowEyes::Look(std::optional<ShownHand> now)
{
    const double seen = Time::UnscaledNow() - _late;
    _sights.push_back({Time::UnscaledNow(), now});
    while (_sights.size() > 1 && _sights[1]._time <= seen)
        _sights.pop_front();
    // When Blink() has just made the delay longer, even the oldest sight may be too new. The child sees it all the
    // same. Otherwise the hand would vanish for a moment, and the child would let go.
    _hasSeen = _hasSeen || _sights.front()._time <= seen;
    return _hasSeen ? _sights.front()._hand : std::nullopt;
}

// ---- what the child does ----

static bool IsDrag(const std::vector<Point>& way) { return !way.empty() && Distance(way.front(), way.back()) > 10; }

void Copier::Watch(const std::optional<ShownHand>& shown)
{
    // In seconds. A child who hasn't seen the movement begin waits until the shown hand lifts and begins again. But
    // some hands never lift, so the child waits no longer than this.
    constexpr double LongestPress = 2;
    if (!shown || !shown->_presses)
        _seenLifted = Time::UnscaledNow();
    _knowsHow = shown && (_knowsHow || !shown->_presses || Time::UnscaledNow() - _seenLifted > LongestPress);
    if (shown && shown->_presses)
        return _knowsHow ? _seenSoFar.push_back(shown->_place) : void();
    if (shown && !_seenSoFar.empty())
        _byHeart = _seenSoFar;
    _watchesFirst = _byHeart.empty() && (_watchesFirst || IsDrag(_seenSoFar));
    _seenSoFar.clear();
}

void Copier::GoOnByHeart()
{
    if (IsDrag(_byHeart) && _done.size() < _byHeart.size())
        return MoveTo(_byHeart[_done.size()]);
    LetGo();
}

void Copier::Press(Point at)
{
    constexpr float Finger = 90;
    _eyes.Blink();
    _beside = Random::InDisc(Finger);
    _done = {at};
    Hand::Press(at + _beside, _finger);
}

void Copier::MoveTo(Point at)
{
    _done.push_back(at);
    Hand::MoveTo(at + _beside, 0.9f * float(SteppedClock::FrameTime()), _finger);
}

void Copier::LetGo() const
{
    if (Hand::IsPressing(_finger))
        Hand::Release(_finger);
}

bool Copier::IsNeeded() const { return ShownHand::Find(_hand) || Hand::IsPressing(_finger); }

bool Copier::DoAFrame()
{
    const std::optional<ShownHand> shown = _eyes.Look(ShownHand::Find(_hand));
    Watch(shown);
    const bool presses = shown && shown->_presses;
    if (!Hand::IsPressing(_finger)) {
        if (presses && _seenSoFar.size() == 1 && !_watchesFirst)
            Press(shown->_place);
        else
            SteppedClock::Step();
        return shown.has_value();
    }
    if (presses)
        MoveTo(shown->_place);
    else if (shown)
        LetGo();
    else
        GoOnByHeart();
    return true;
}

void Copier::Repeat()
{
    const Way way = _done;
    for (const Point at : way)
        Hand::IsPressing(_finger) ? MoveTo(at) : Press(at);
    LetGo();
}
