#include "engine/ui/devices/whole_hand.h"
#include "engine/scene/screen.h"
#include "engine/scene/time.h"
#include "engine/ui/fingers.h"
#include "engine/ui/second_tap.h"
#include <algorithm>
#include <utility>

// Children write with their whole hand, and hold the tablet with the other. Where only one finger counts, each touch is
// one of these:
//
//     counts     It is the finger: buttons, drags and strokes live from it.
//     rests      It has counted, but lies there, and nothing lives from it. Lifting it taps nothing.
//     waits      Perhaps it is the finger. Nobody hears of it yet.
//     gave way   It is a hand. Nobody hears of it until it has been lifted and comes down anew.
//
// When a second one comes down,
//   - and something lives from the first (a stroke, a drag, a pedal, what it steers), the second gives way;     Lives
//   - else their places tell which is the fingertip: the one where a line begins; else the one on something
//     that can be tapped or dragged; else the upper one, for a fingertip lies above its hand.                   IsTip
//     If that is the second, the first gives way, else the second waits.                                        Becomes
// If one that waits drags or taps while nothing lives from the first, it takes its place. If something does,      Acts
// or the first is lifted, it was a hand.
//
// In each frame BeginFrame comes first, then Take for each step of a touch: down, move or up. Choose comes last, and
// looks whether one that waits has acted.

namespace engine {

namespace {

std::vector<Finger> fingers; // that count or rest

/// Where a touch lies, and what there was for a finger when it came down.
struct Place {
    Point _at;
    Offer _found;
};

/// One that nobody hears of.
struct Unheard {
    enum State : uint8_t {
        Waits,
        IsNext, // it counts as soon as the finger has given way
        GaveWay,
        Lost // lifted just now, or the glass has lost a hand for a moment
    };
    int _touch;
    State _state;
    std::vector<Point> _way;  // from where it came down
    float _age = 0;           // in seconds; of one that is lost, since then
    Offer _found{};           // there
    Place _finger{};          // of the one that counted then
    bool _isBeside = false;   // others were there
    bool _mayTap = false;     // it didn't come together with them
    bool _cameLater = false;  // than the one that counted
    bool _hasDragged = false; // when it was chosen
    bool MayCount() const { return _state <= IsNext; }
    float Way() const { return Distance(_way.front(), _way.back()); }
    Place Now() const { return {_way.back(), _found}; }
};
std::vector<Unheard> unheard;

Finger* TheFinger() { return fingers.empty() || Input::AllowsSeveralTouches() ? nullptr : &fingers.front(); }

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

// In seconds. Who taps together taps once, by the first; who presses long may be a child that looks what comes.
constexpr float AtOnce = 0.1f, Together = 0.35f, LongestTap = 0.5f, LongestPress = 2;

/// A fingertip lies where a line begins; else on something that can be tapped or dragged; else above its hand.
bool IsTip(const Place& tip, const Place& hand)
{
    return tip._found != hand._found ? tip._found > hand._found : tip._at._y > hand._at._y;
}

/// The finger's place, as it counts beside another touch that has found so much. Who has long lain on a thing without
/// dragging it isn't there for it: then only the heights count.
Place PlaceBeside(Offer others, const Finger& finger)
{
    const bool takenBeside = finger._draggable && others == Offer::Nothing; // it lies just beside what it drags
    const Offer found = std::max(finger._found, takenBeside || finger._carries ? Offer::Thing : Offer::Nothing);
    const bool onlyLies = found == Offer::Thing && finger._age > LongestPress;
    return {finger._touch._position, onlyLies ? std::min(found, others) : found};
}

// ---- one comes down ----

/// As a hand comes down it may slip by a centimetre.
float Slip() { return 5 * DragBegins(); }

/// So it may have drawn or dragged something. Then comes its finger.
bool HasSlipped(const Finger& hand, const Place& next)
{
    constexpr float Moment = 0.05f;
    return !hand._keeps && hand._still > Moment && hand._reach < Slip() && IsTip(next, PlaceBeside(next._found, hand));
}

/// No other touch takes the place of this one. One that steers a game, and hasn't slid, leaves the buttons to others.
bool Lives(const Finger& finger, const Place& next)
{
    const bool onlyTouchesField = !finger.IsHeard() && !finger.HasGone() && next._found != Offer::Nothing;
    return !finger.GivesWay() && !onlyTouchesField && !HasSlipped(finger, next);
}

/// What becomes of one that comes down beside the finger. IsNext: it is the finger, and the other gives way.
Unheard::State Becomes(const Finger& finger, const Step& step)
{
    const Place next{step._at, Fingers::OfferAt(step._at)}, place = PlaceBeside(next._found, finger);
    if (step._isHand || Lives(finger, next))
        return Unheard::GaveWay;
    const bool tapTogether = finger.IsHeard() && finger._age < AtOnce && next._found == place._found;
    const bool rests = finger.OnlyRests() && !finger._draggable && place._found != Offer::Line;
    if (finger._isHand || rests || (IsTip(next, place) && !tapTogether))
        return Unheard::IsNext;
    return Unheard::Waits;
}

/// What waits beside the finger that comes down there, too. Not what has only just come above it.
void GiveWayTo(const Place& finger)
{
    for (Unheard& touch : unheard)
        if (touch._state == Unheard::Waits && (!IsTip(touch.Now(), finger) || touch._age > LongestTap))
            touch._state = Unheard::GaveWay;
}

void Put(const Step& step, Unheard::State state)
{
    const Finger* finger = TheFinger();
    Unheard touch{step._touch, state, {step._at}};
    touch._found = Fingers::OfferAt(step._at);
    if (finger) {
        touch._finger = PlaceBeside(touch._found, *finger);
        touch._cameLater = finger->_age > AtOnce;
    }
    touch._isBeside = finger || (!Input::AllowsSeveralTouches() && std::ranges::any_of(unheard, &Unheard::MayCount));
    const auto cameJustNow = [](const Unheard& other) { return other.MayCount() && other._age < Together; };
    const bool tapsPaper = touch._found == Offer::Nothing && touch._finger._found == Offer::Line;
    touch._mayTap = touch._isBeside && !tapsPaper && (!finger || finger->_age > Together) &&
                    std::ranges::none_of(unheard, cameJustNow);
    unheard.push_back(std::move(touch));
}

/// The glass loses a hand that lies there for a moment, and takes it for a new touch then.
bool IsLostHand(const Step& step)
{
    const auto lost = std::ranges::find_if(unheard, [&](const Unheard& touch) {
        return touch._state == Unheard::Lost && SecondTap::IsNear(touch._way.back(), step._at);
    });
    if (lost == unheard.end())
        return false;
    lost->_touch = step._touch;
    lost->_state = Unheard::GaveWay;
    return true;
}

/// No: it comes down in the next frame.
bool ComeDown(const Step& step)
{
    const auto hasTappedThere = [&](const Finger& f) { return f.HasEnded() && SecondTap::IsNear(f._start, step._at); };
    if (std::ranges::any_of(fingers, hasTappedThere))
        return false; // what that tap brings isn't there yet
    if (IsLostHand(step))
        return true;
    if (Finger* finger = TheFinger()) {
        if (finger->HasEnded() || finger->_touch._phase == TouchPhase::Began)
            return false; // in the next frame it is known what lives from that one
        if (const Unheard::State state = Becomes(*finger, step); state != Unheard::IsNext)
            return Put(step, state), true;
        finger->GiveWay();
        GiveWayTo({step._at, Fingers::OfferAt(step._at)});
        return false;
    }
    const bool isAlone = Input::AllowsSeveralTouches() || std::ranges::none_of(unheard, &Unheard::MayCount);
    if (isAlone && SecondTap::IsHeardAt(step._at))
        Begin(step._touch, step._at);
    else
        Put(step, Unheard::Waits); // it may be the second tap on what has only just come
    return true;
}

// ---- one that waits ----

bool LiesStill(const Finger* finger, const Unheard& since)
{
    return !finger || Distance(finger->_touch._position, since._finger._at) < DragBegins();
}

/// It has slid from where nothing is dragged or drawn, and off what it could have tapped.
bool HasSlidInVain(const Finger& finger)
{
    return finger.HasGone() && !finger._draggable && !finger._carries && !Fingers::WouldTap(finger);
}

/// Hands are mostly laid down first: of two that lie about level and slide along together, the later one is the tip.
bool FollowsItsHand(const Unheard& touch)
{
    constexpr float Steepest = 0.35f;
    const Point aside = touch._way.front() - touch._finger._at;
    return touch._cameLater && touch._found == touch._finger._found &&
           std::abs(aside._y) < Steepest * std::abs(aside._x);
}

/// A hand slides along with its finger: who isn't the tip drags only beside one that lies still, or slides in vain.
bool Drags(const Unheard& touch, const Finger* finger)
{
    const bool isStill = LiesStill(finger, touch);
    if (finger && (IsTip({touch._way.front(), touch._found}, touch._finger) || (!isStill && FollowsItsHand(touch))))
        return touch.Way() > DragBegins();
    const float least = touch._found < touch._finger._found ? Slip() : 2 * DragBegins();
    return touch.Way() > least && (isStill || HasSlidInVain(*finger));
}

/// It has come down on what had only just come, and isn't lifted: it was no second tap.
bool Stays(const Unheard& touch)
{
    constexpr float QuickTap = 0.25f;
    return touch._age > QuickTap && SecondTap::IsHeardAt(touch._way.back());
}

bool Acts(Unheard& touch, const Finger* finger)
{
    if (touch._state == Unheard::IsNext)
        return true;
    touch._hasDragged = Drags(touch, finger);
    return touch._hasDragged || (!finger && Stays(touch));
}

/// A hold begins now, a drag where the finger came down. Neither taps.
void Count(const Unheard& touch)
{
    Begin(touch._touch, touch._hasDragged ? touch._way.front() : touch._way.back());
    if (!touch._hasDragged)
        return;
    fingers.back()._mayClick = false;
    for (const Point at : touch._way)
        MoveTo(fingers.back(), at);
}

bool TakeUnheard(std::vector<Unheard>::iterator touch, const Step& step)
{
    const bool waits = touch->MayCount();
    if (step._kind == Step::Down && !waits) {
        unheard.erase(touch);
        return ComeDown(step);
    }
    if (step._kind == Step::Move) {
        if (!waits)
            touch->_way.clear();
        touch->_way.push_back(step._at);
        if (step._isHand && TheFinger())
            touch->_state = Unheard::GaveWay;
    }
    if (step._kind == Step::Move || step._kind == Step::Down)
        return true;
    if (!waits) {
        touch->_state = Unheard::Lost;
        touch->_touch = -1;
        if (std::exchange(touch->_age, 0) < LongestTap)
            unheard.erase(touch);
        return true;
    }
    const Finger* finger = TheFinger();
    const bool taps = touch->_mayTap && touch->_age < LongestPress && LiesStill(finger, *touch) &&
                      SecondTap::IsHeardAt(touch->_way.back());
    if (step._kind == Step::Up && (Acts(*touch, finger) || taps)) {
        touch->_state = Unheard::IsNext; // it is lifted when it counts
        return false;
    }
    if (!touch->_isBeside)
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
    Touch& touch = finger._touch;
    if (step._kind == Step::Move)
        MoveTo(finger, step._at);
    if (step._kind == Step::Move || step._kind == Step::Down)
        return true;
    if (touch._phase == TouchPhase::Began)
        return false;
    touch._phase = step._kind == Step::Up ? TouchPhase::Ended : TouchPhase::Cancelled;
    return true;
}

void NoteEnd(const Finger& finger)
{
    const bool isLifted = finger._touch._phase == TouchPhase::Ended;
    if (finger._gaveWay)
        SecondTap::TakeBack();
    else if (isLifted && (finger._clicked || finger.IsAtStart()))
        SecondTap::End(finger._start);
    else
        SecondTap::Reset();
    for (Unheard& touch : unheard)
        if (isLifted && touch._state == Unheard::Waits && touch._isBeside)
            touch._state = Unheard::GaveWay; // it was that one's hand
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
    std::erase_if(unheard, [](const Unheard& t) { return t._state == Unheard::Lost && t._age > Moment; });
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
    if (finger && !finger->GivesWay()) {
        for (Unheard& touch : unheard)
            if (touch.MayCount())
                touch._state = Unheard::GaveWay;
        return;
    }
    std::ranges::stable_sort(unheard, IsTip, &Unheard::Now);
    std::ranges::stable_partition(unheard, [](const Unheard& touch) { return touch._state == Unheard::IsNext; });
    for (size_t i = 0; i < unheard.size();) {
        if (!unheard[i].MayCount() || !Acts(unheard[i], finger)) {
            ++i;
            continue;
        }
        unheard[i]._state = Unheard::IsNext;
        if (finger)
            return finger->GiveWay();
        const Unheard chosen = std::move(unheard[i]);
        unheard.erase(unheard.begin() + i);
        Count(chosen);
        if (Input::AllowsSeveralTouches())
            continue;
        GiveWayTo(chosen.Now());
        for (Unheard& touch : unheard) {
            touch._finger = chosen.Now();
            touch._cameLater = false;
        }
        return;
    }
}

void WholeHand::TakeAway()
{
    Pointers::CancelAll();
    std::erase_if(unheard, [](const Unheard& touch) { return touch.MayCount(); });
}

void WholeHand::Reset()
{
    TakeAway();
    fingers.clear();
    unheard.clear();
}

// ---- what others ask and tell ----

bool Finger::OnlyRests() const { return _age > LongestTap && !HasGone() && !IsHeard(); }
bool Finger::MayTap() const { return _age < LongestPress || std::ranges::none_of(unheard, &Unheard::MayCount); }
bool Finger::GivesWay() const
{
    constexpr float Pause = 0.3f;
    const bool drags = _wantsDrag && (!_onlyWhileItMoves || _still < Pause);
    const bool hasOnlyDrawnADot = _found == Offer::Line && _reach < Slip() && _still > LongestPress;
    return _isHand || _cancelled || !(_keeps || (HasGone() && !hasOnlyDrawnADot && (drags || _carries)));
}
void Finger::GiveWay()
{
    if (HasEnded())
        return;
    _touch._phase = TouchPhase::Cancelled;
    _gaveWay = true;
    unheard.push_back({._touch = _touch._id, ._state = Unheard::GaveWay, ._way = {_touch._position}, ._age = _age});
}

/// Who hears of a finger means that one, and who reads the pointer, the pointer's.
static Finger* Meant() { return Fingers::Told ? Fingers::Told : Fingers::OfPointer(); }

void KeepFinger(bool keeps)
{
    if (Finger* finger = Meant()) {
        finger->_keeps = keeps;
        finger->_wantsDrag &= keeps;
        finger->_carries &= keeps;
    }
}
void KeepFingerWhileItMoves()
{
    if (Finger* finger = Meant())
        finger->_onlyWhileItMoves = true;
}
void KeepFingerOnField()
{
    if (Finger* finger = Fingers::OfPointer(); finger && !finger->_overUi && !finger->IsHeard())
        finger->_keeps = !finger->OnlyRests();
}
void KeepFingerOnceItMoves()
{
    if (Finger* finger = Fingers::OfPointer())
        finger->_carries = true;
}
bool IsFingerKept()
{
    const Finger* finger = Fingers::OfPointer();
    return finger && !finger->GivesWay();
}
bool AnyFingerActs()
{
    constexpr float Soon = 1;
    constexpr float Trembling = 5; // units a frame
    return std::ranges::any_of(fingers, [](const Finger& finger) {
        return !finger.GivesWay() || finger._age < Soon ||
               Length(finger._touch._movement) > Trembling * Screen::FingerSize();
    });
}

std::vector<Touch> TouchesThatAct()
{
    std::vector<Touch> acting;
    for (const Finger& finger : fingers) {
        const auto cameLater = [&](const Finger& other) { return other._age + LongestTap < finger._age; };
        if (finger.HasGone() || std::ranges::none_of(fingers, cameLater))
            acting.push_back(finger._touch);
    }
    return acting;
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
