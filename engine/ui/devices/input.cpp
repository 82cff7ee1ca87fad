#include "engine/ui/input.h"
#include "engine/scene/app.h"
#include "engine/scene/frame.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/scene/time.h"
#include "engine/ui/devices/steps.h"
#include "engine/ui/devices/whole_hand.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/fingers.h"
#include "engine/ui/mouse_only.h"
#include "engine/ui/second_tap.h"
#include <algorithm>

namespace engine {

namespace {

/// Several touches count while this is shown: for controls that both thumbs hold, or for pinching.
class SeveralTouches final : public Component {
    DESCRIBE(SeveralTouches, Component)
};
COMPONENT(SeveralTouches);

PointerState pointer;
int pointerTouch = -1; // the touch that it follows
std::vector<Point> way;
std::vector<Touch> touches;
std::vector<Step> steps; // not yet taken
bool severalTouches = false;
const Restorable touching{[]() -> Action { return [was = severalTouches] { severalTouches = was; }; }};
bool uiOn = true;

struct KeyState {
    Key _key;
    bool _isDown = false, _wentDown = false, _wentUp = false;
    bool _isUsed = false; // the UI has used the key, so nobody else hears of it until it is let go
};
std::vector<KeyState> keys; // that are down, or went up in this frame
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

bool TakeTouch(const Step& step)
{
    constexpr int Mouse = 0;
    if (step._kind == Step::Move && step._touch == Mouse && Fingers::All().empty()) { // while no button is held
        pointer._position = step._at;
        pointer._known = true;
    }
    return WholeHand::Take(step);
}

/// Children press the back key twice, too; nobody hears of the second press.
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
    // A quick Ctrl+Z may end in the frame in which Z came down. Keys go up a frame later, so that Ctrl still counts.
    if (!down && std::ranges::any_of(keys, &KeyState::_wentDown))
        return false;
    state._isDown = down;
    if (step._key == Key::Escape)
        CountBack(state);
    (down ? state._wentDown : state._wentUp) = true;
    return true;
}

/// A field takes a frame's text before its keys. So text that comes after a Backspace, say, waits for the next frame.
bool TakeText(const Step& step)
{
    if (std::ranges::any_of(keys, [](const KeyState& key) { return key._wentDown && WorksOnText(key._key); }))
        return false;
    typed += step._text;
    return true;
}

bool hasOnlyMouse = true;

bool Take(const Step& step)
{
    constexpr int Mouse = 0;
    hasOnlyMouse = hasOnlyMouse && (step._kind != Step::Down || step._touch == Mouse);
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
        const bool sameWaits =
            std::any_of(later.begin(), later.end(), [&](const Step& s) { return s.MustKeepOrderWith(step); });
        if (sameWaits || !Take(step))
            later.push_back(std::move(step));
    }
    steps = std::move(later);
}

void BeginFrame()
{
    WholeHand::BeginFrame();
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
    if (!finger && !Fingers::All().empty() && Fingers::All().front()._touch._phase == TouchPhase::Began)
        finger = &Fingers::All().front();
    if (!finger) {
        pointer._isDown = false;
        pointerTouch = -1;
        return;
    }
    const Touch& touch = finger->_touch;
    pointerTouch = touch._id;
    pointer._known = true;
    pointer._wentDown = touch._phase == TouchPhase::Began;
    pointer._wentUp = finger->HasEnded() && !finger->_gaveWay; // if it gave way, another finger replaces it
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
    for (Finger& finger : Fingers::All()) {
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
    if (App::IsPaused())
        WholeHand::TakeAway();
    BeginFrame();
    ReadDevices(steps);
    if (!steps.empty())
        Ornaments::KeepSmooth(10);
    TakeSteps();
    WholeHand::Choose();
    FindPointer();
    FindTouches();
}
FramePart reading{Phase::Input, 0, &Read};

}

// ---- what games read ----

Finger* Fingers::OfPointer() { return Find(pointerTouch); }
void Fingers::UseBack() { StateOf(Key::Escape)._isUsed = true; }
bool Fingers::IgnoresBack() { return backs.GoesOn(); }
Point Fingers::WheelPlace() { return wheelPlace; }

const PointerState& Input::Pointer() { return pointer; }
const std::vector<Point>& FingerWay() { return way; }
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
bool Input::TakeBackKey()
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
bool Input::AllowsSeveralTouches()
{
    bool allows = severalTouches;
    for (const SeveralTouches& control : All<SeveralTouches>())
        allows |= control.IsOn();
    return allows;
}

void Input::SetUiOn(bool on)
{
    if (uiOn && !on)
        for (Finger& finger : Fingers::All())
            if (finger._overUi)
                Fingers::Cancel(finger);
    uiOn = on;
}
bool Input::IsUiOn() { return uiOn; }

bool HasOnlyMouse() { return hasOnlyMouse; }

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
    WholeHand::Reset();
    touches.clear();
    steps.clear();
    keys.clear();
    SecondTap::Reset();
    backs.Reset();
    typed.clear();
    wheel = {};
    pointer = {};
    pointerTouch = -1;
    severalTouches = false;
    uiOn = true;
    hasOnlyMouse = true;
}

}
