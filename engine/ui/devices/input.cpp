#include "engine/ui/input.h"
#include "engine/scene/app.h"
#include "engine/scene/frame.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/scene/time.h"
#include "engine/ui/devices/steps.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/fingers.h"
#include "engine/ui/second_tap.h"
#include <algorithm>
#include <optional>

namespace engine {

namespace {

PointerState pointer;
int pointerTouch = -1; // which touch that is
std::vector<Point> way;
std::vector<Finger> fingers;
std::vector<Touch> touches;
std::vector<Step> steps; // not yet taken
bool severalTouches = false;
bool uiOn = true;

struct KeyState {
    Key _key;
    bool _isDown = false, _wentDown = false, _wentUp = false;
    bool _isUsed = false; // by the UI, until it is let go
};
std::vector<KeyState> keys; // that are or were down
TapRow backs;
std::string typed;
Point wheel, wheelPlace;

KeyState& StateOf(Key key)
{
    const auto known = std::find_if(keys.begin(), keys.end(), [key](const KeyState& k) { return k._key == key; });
    return known != keys.end() ? *known : keys.emplace_back(KeyState{key});
}
const KeyState* Find(Key key)
{
    const auto known = std::find_if(keys.begin(), keys.end(), [key](const KeyState& k) { return k._key == key; });
    return known != keys.end() ? &*known : nullptr;
}

void Begin(int touch, Point at)
{
    Finger& finger = fingers.emplace_back();
    finger._touch = {touch, TouchPhase::Began, at, {}};
    finger._start = at;
    finger._way = {at};
    finger._since = Time::UnscaledNow();
}

void MoveTo(Finger& finger, Point at)
{
    finger._way.push_back(at);
    Touch& touch = finger._touch;
    touch._movement = touch._movement + at - touch._position;
    touch._position = at;
    if (touch._phase == TouchPhase::Resting)
        touch._phase = TouchPhase::Moved;
}

// ---- fingers that wait ----

/// For now it isn't there. Either it came down on what has only just come: perhaps a child's second tap. Or another one
/// is down already, and this may be no more than the side of its hand.
struct WaitingFinger {
    int _touch;
    std::vector<Point> _way;       // from where it came down
    double _since;                 // in real time
    std::optional<Point> _other{}; // the place of the other one then
    bool _hasTapped = false;       // while the other one rested
    bool Slides() const { return Distance(_way.front(), _way.back()) > 2 * DragBegins(); }
    bool Stays() const
    {
        constexpr double LongestTap = 0.25;
        return Time::UnscaledNow() - _since > LongestTap && SecondTap::IsHeardAt(_way.back());
    }
    /// The other one lies still and nothing lives from it.
    bool HasRoom() const
    {
        const auto first = fingers.begin();
        return !_other || first == fingers.end() || first->HasEnded() ||
               (first->GivesWay() && Distance(first->_touch._position, *_other) < DragBegins());
    }
    /// Two that tap together are one tap, by the first.
    bool TapsAlone() const
    {
        constexpr double Together = 0.35;
        return _other && !fingers.empty() && _since - fingers.front()._since > Together && HasRoom() &&
               SecondTap::IsHeardAt(_way.back());
    }
};
std::vector<WaitingFinger> waiting;

/// Takes one step. No: it has to wait, because the finger counts from this frame on.
bool TakeWaiting(std::vector<WaitingFinger>::iterator finger, const Step& step)
{
    if (step._kind == Step::Move)
        finger->_way.push_back(step._at);
    if (step._kind == Step::Move || step._kind == Step::Down)
        return true;
    finger->_hasTapped = finger->_hasTapped || (step._kind == Step::Up && !finger->Slides() && finger->TapsAlone());
    if (finger->_hasTapped || (finger->Slides() && finger->HasRoom()))
        return false;
    if (!finger->_other)
        SecondTap::End(finger->_way.front());
    waiting.erase(finger);
    return true;
}

/// Who holds or drags taps no second time. A hold begins now, a drag where the finger came down.
void CountWaiting()
{
    for (size_t i = 0; i < waiting.size();) {
        const WaitingFinger finger = waiting[i];
        const bool acts = finger.Slides() || finger._hasTapped;
        if (finger._other && !fingers.empty()) {
            if (acts && finger.HasRoom())
                fingers.front().GiveWay();
            ++i;
            continue;
        }
        if (!acts && !finger.Stays()) {
            ++i;
            continue;
        }
        waiting.erase(waiting.begin() + i);
        Begin(finger._touch, finger.Slides() ? finger._way.front() : finger._way.back());
        if (!finger.Slides())
            continue;
        fingers.back()._mayClick = false;
        for (const Point at : finger._way)
            MoveTo(fingers.back(), at);
    }
}

// ---- steps ----

/// Certainly not the finger that is meant, now that another one comes down there: a fingertip lies above its hand.
bool IsNoFinger(const Finger& first, Point next)
{
    constexpr double Together = 0.1; // such two are one tap
    const bool mayTap = first.IsHeard() && Time::UnscaledNow() - first._since < Together;
    const bool touchesAny = first.IsHeard() || first._draggable;
    const bool isLower = next._y <= first._touch._position._y;
    return first._isHand || first.OnlyRests() || (isLower ? !touchesAny && Fingers::IsHeardAt(next) : !mayTap);
}

/// Where only one finger counts, a further one takes its place, waits, or doesn't count until it comes anew.
bool TakeDown(const Step& step, const Finger* finger)
{
    if (finger)
        return !finger->HasEnded(); // it is down already: nothing new
    const auto hasTappedThere = [&](const Finger& f) { return f.HasEnded() && SecondTap::IsNear(f._start, step._at); };
    if (std::ranges::any_of(fingers, hasTappedThere))
        return false; // what that tap brings isn't there yet
    std::optional<Point> other;
    if (!severalTouches && !fingers.empty()) {
        Finger& first = fingers.front();
        if (first.HasEnded() || first._touch._phase == TouchPhase::Began)
            return false; // in the next frame it is known what lives from that one
        const bool onlyTouchesField = !first.IsHeard() && first.IsAtStart() && Fingers::IsHeardAt(step._at);
        if ((!first.GivesWay() && !onlyTouchesField) || step._isHand)
            return true;
        if (IsNoFinger(first, step._at)) {
            std::erase_if(waiting, [&](const WaitingFinger& beside) { return beside._way.back()._y <= step._at._y; });
            return first.GiveWay(), false;
        }
        other = first._touch._position;
    } else if (!severalTouches && !waiting.empty())
        other = waiting.front()._way.back();
    if (!other && SecondTap::IsHeardAt(step._at))
        Begin(step._touch, step._at);
    else
        waiting.push_back({step._touch, {step._at}, Time::UnscaledNow(), other});
    return true;
}

/// Takes one step. No: it has to wait for the next frame, because this touch or key has changed in this one already.
bool TakeTouch(const Step& step)
{
    Finger* finger = Fingers::Find(step._touch);
    constexpr int Mouse = 0;
    if (step._kind == Step::Move && step._touch == Mouse && fingers.empty()) { // while no button is held
        pointer._position = step._at;
        pointer._known = true;
    }
    if (const auto known = std::ranges::find(waiting, step._touch, &WaitingFinger::_touch); known != waiting.end())
        return TakeWaiting(known, step);
    if (step._kind == Step::Down)
        return TakeDown(step, finger);
    if (!finger || finger->HasEnded())
        return true;
    finger->_isHand |= step._isHand;
    Touch& touch = finger->_touch;
    if (step._kind == Step::Move)
        return MoveTo(*finger, step._at), true;
    if (touch._phase == TouchPhase::Began)
        return false;
    touch._phase = step._kind == Step::Up ? TouchPhase::Ended : TouchPhase::Cancelled;
    return true;
}

/// A child presses the back key twice, too: the second time nobody sees it.
void CountBack(KeyState& state)
{
    if (!state._isDown)
        backs.End();
    else if (backs.GoesOn())
        state._isUsed = true;
    else
        backs.Begin();
}

bool TakeKey(const Step& step)
{
    KeyState& state = StateOf(step._key);
    const bool down = step._kind == Step::KeyDown;
    if (state._isDown == down)
        return true;
    if (state._wentDown || state._wentUp)
        return false;
    // Who types Ctrl+Z quickly lets both go in the frame in which Z came down: they were held together.
    if (!down && std::ranges::any_of(keys, &KeyState::_wentDown))
        return false;
    state._isDown = down;
    if (step._key == Key::Escape)
        CountBack(state);
    (down ? state._wentDown : state._wentUp) = true;
    return true;
}

/// A field writes a frame's text first and hears its keys then.
bool TakeText(const Step& step)
{
    if (std::ranges::any_of(keys, [](const KeyState& key) { return key._wentDown && WorksOnText(key._key); }))
        return false;
    typed += step._text;
    return true;
}

bool Take(const Step& step)
{
    switch (step._kind) {
    case Step::KeyDown:
    case Step::KeyUp: return TakeKey(step);
    case Step::Text: return TakeText(step);
    case Step::Wheel:
        wheel += step._turned;
        wheelPlace = step._at;
        return true;
    default: return TakeTouch(step);
    }
}

void TakeSteps()
{
    std::vector<Step> later;
    for (Step& step : steps) {
        const bool sameWaits = std::any_of(later.begin(), later.end(), [&](const Step& s) { return s.IsOfSame(step); });
        if (sameWaits || !Take(step))
            later.push_back(std::move(step));
    }
    steps = std::move(later);
}

void ForgetEnded(const Finger& finger)
{
    const bool isLifted = finger._touch._phase == TouchPhase::Ended;
    if (finger._gaveWay)
        SecondTap::TakeBack();
    else if (isLifted && (finger._clicked || finger.IsAtStart()))
        SecondTap::End(finger._start);
    else
        SecondTap::Forget();
    if (isLifted) // those beside it were its hand
        std::erase_if(waiting, [](const WaitingFinger& beside) { return beside._other.has_value(); });
}

void ForgetLastFrame()
{
    for (const Finger& finger : fingers)
        if (finger.HasEnded())
            ForgetEnded(finger);
    std::erase_if(fingers, [](const Finger& finger) { return finger.HasEnded(); });
    for (Finger& finger : fingers) {
        finger._touch._phase = TouchPhase::Resting;
        finger._touch._movement = {};
        finger._way.clear();
    }
    std::erase_if(keys, [](const KeyState& key) { return !key._isDown; });
    for (KeyState& key : keys)
        key._wentDown = key._wentUp = false;
    typed.clear();
    wheel = {};
}

void FindPointer()
{
    pointer._wentDown = pointer._wentUp = false;
    pointer._movement = {};
    way.clear();
    const Finger* finger = Fingers::Find(pointerTouch);
    if (!finger && !fingers.empty() && fingers.front()._touch._phase == TouchPhase::Began)
        finger = &fingers.front();
    if (!finger) {
        pointer._isDown = false;
        pointerTouch = -1;
        return;
    }
    const Touch& touch = finger->_touch;
    pointerTouch = touch._id;
    pointer._known = true;
    pointer._wentDown = touch._phase == TouchPhase::Began;
    pointer._wentUp = finger->HasEnded() && !finger->_gaveWay; // else it goes on with the next finger
    pointer._isDown = !finger->HasEnded();
    pointer._position = touch._position;
    pointer._movement = touch._movement;
    way = finger->_way;
    if (way.empty())
        way.push_back(touch._position);
}

void FindTouches()
{
    touches.clear();
    for (Finger& finger : fingers) {
        if (finger._touch._phase == TouchPhase::Began) {
            finger._hit = Pointers::TopmostUi(finger._start);
            finger._overUi = bool(finger._hit);
        }
        touches.push_back(finger._touch);
    }
}

void Read()
{
    static const uint32_t onWithEachScene = Scenes::Loaded.Add(nullptr, [](std::string_view) { Input::SetUiOn(true); });
    (void)onWithEachScene;
    if (App::IsPaused()) {
        Pointers::CancelAll();
        waiting.clear();
    }
    ForgetLastFrame();
    ReadDevices(steps);
    if (!steps.empty())
        Ornaments::KeepSmooth(10);
    TakeSteps();
    CountWaiting();
    FindPointer();
    FindTouches();
}
FramePart reading{Phase::Input, 0, &Read};

}

// ---- what games read ----

bool Finger::OnlyRests() const
{
    constexpr double Long = 0.5;
    return Time::UnscaledNow() - _since > Long && IsAtStart() && !IsHeard();
}
bool Finger::GivesWay() const { return _isHand || _cancelled || !_keeps; }
void Finger::GiveWay()
{
    if (HasEnded())
        return;
    _touch._phase = TouchPhase::Cancelled;
    _gaveWay = true;
}

std::vector<Finger>& Fingers::All() { return fingers; }
Finger* Fingers::Find(int touch)
{
    const auto known =
        std::find_if(fingers.begin(), fingers.end(), [&](const Finger& f) { return f._touch._id == touch; });
    return known != fingers.end() ? &*known : nullptr;
}

Point Fingers::PlaceOf(int touch)
{
    if (const Finger* finger = Find(touch))
        return finger->_touch._position;
    const auto known = std::ranges::find(waiting, touch, &WaitingFinger::_touch);
    return known != waiting.end() ? known->_way.back() : Point{};
}

void Fingers::UseBack() { StateOf(Key::Escape)._isUsed = true; }
bool Fingers::BackRests() { return backs.GoesOn(); }
Point Fingers::WheelPlace() { return wheelPlace; }

const PointerState& Input::Pointer() { return pointer; }
const std::vector<Point>& FingerWay() { return way; }
void KeepFinger(bool keeps)
{
    if (Finger* finger = Fingers::Find(pointerTouch))
        finger->_keeps = keeps;
}
void KeepFingerOnField()
{
    if (Finger* finger = Fingers::Find(pointerTouch); finger && !finger->_overUi && !finger->IsHeard())
        finger->_keeps = !finger->OnlyRests();
}
bool AnyFingerActs()
{
    constexpr double Soon = 1;
    constexpr float Trembling = 5; // units a frame
    return std::ranges::any_of(fingers, [](const Finger& finger) {
        return !finger.GivesWay() || Time::UnscaledNow() - finger._since < Soon ||
               Length(finger._touch._movement) > Trembling * Screen::FingerSize();
    });
}
const std::vector<Touch>& Input::Touches() { return touches; }

bool Input::WentDown(Key key)
{
    const KeyState* state = Find(key);
    return state && state->_wentDown && !state->_isUsed;
}
bool Input::IsDown(Key key)
{
    const KeyState* state = Find(key);
    return state && state->_isDown && !state->_isUsed;
}
bool Input::WentUp(Key key)
{
    const KeyState* state = Find(key);
    return state && state->_wentUp && !state->_isUsed;
}
bool Input::TakeBack()
{
    const bool isFree = WentDown(Key::Escape);
    if (isFree)
        Fingers::UseBack();
    return isFree;
}
bool Input::AnythingWentDown()
{
    return std::any_of(touches.begin(), touches.end(), [](const Touch& t) { return t._phase == TouchPhase::Began; }) ||
           std::any_of(keys.begin(), keys.end(), [](const KeyState& key) { return key._wentDown && !key._isUsed; });
}
Point Input::Wheel() { return wheel; }
std::string_view Input::TypedText() { return typed; }

bool Input::IsOverUi(int touch)
{
    const Finger* finger = Fingers::Find(touch);
    return finger && finger->_overUi;
}
bool Input::IsOverUi() { return IsOverUi(pointerTouch); }
Object* Input::UiBelow() { return pointer._known ? Pointers::TopmostUi(pointer._position) : nullptr; }

void Input::AllowSeveralTouches(bool allow) { severalTouches = allow; }
bool Input::AllowsSeveralTouches() { return severalTouches; }

void Input::SetUiOn(bool on)
{
    if (uiOn && !on)
        for (Finger& finger : fingers)
            if (finger._overUi)
                Fingers::Cancel(finger);
    uiOn = on;
}
bool Input::IsUiOn() { return uiOn; }

// ---- what the driver does ----

void Inject(Step step) { steps.push_back(std::move(step)); }
void Input::InjectDown(Point screen, int touch) { steps.push_back({Step::Down, touch, screen}); }
void Input::InjectMove(Point screen, int touch) { steps.push_back({Step::Move, touch, screen}); }
void Input::InjectUp(int touch) { steps.push_back({Step::Up, touch}); }
void Input::InjectCancel(int touch) { steps.push_back({Step::Cancel, touch}); }
void Input::InjectKey(Key key, bool down) { steps.push_back({down ? Step::KeyDown : Step::KeyUp, 0, {}, key}); }
void Input::InjectText(std::string_view utf8) { steps.push_back({Step::Text, 0, {}, Key::None, std::string(utf8)}); }
void Input::InjectWheel(Point screen, Point turned)
{
    steps.push_back({Step::Wheel, 0, screen, Key::None, {}, turned});
}

void Input::Reset()
{
    Pointers::CancelAll();
    fingers.clear();
    waiting.clear();
    touches.clear();
    steps.clear();
    keys.clear();
    SecondTap::Forget();
    backs.Forget();
    typed.clear();
    wheel = {};
    pointer = {};
    pointerTouch = -1;
    severalTouches = false;
    uiOn = true;
}

}
