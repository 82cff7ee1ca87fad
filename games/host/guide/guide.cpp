#include "games/host/guide/guide.h"
#include "engine/draw/graphic.h"
#include "engine/scene/data.h"
#include "engine/scene/time.h"
#include "engine/sound/speech.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"
#include "shell/popups/shrinking_popup.h"
#include "shell/screens/ui_manager.h"
#include <cmath>

COMPONENT(WayOn);
COMPONENT(ShowsHow);
COMPONENT(Guide);

constexpr double Never = INFINITY;

void Guide::OnStart()
{
    BeginAnew();
    _lastSeen = Time::UnscaledNow();
    Every(0.25f, [this] { LookForHelp(); });
}

/// A button that leads on, or a hand that shows how, may vanish for a moment when a finger has come down.
void Guide::LookForHelp()
{
    constexpr double Blink = 2; // seconds
    if (DoesAnybodySpeak())
        _idleSince = Time::UnscaledNow();
    const bool isAsked = UIManager::IsShowingUI<ShrinkingPopup>();
    Ref<WayOn> way;
    for (WayOn& button : All<WayOn>())
        if (!way && !isAsked && button.IsOn() && Hand::CanReach(button.Owner()))
            way = &button;
    const Ref<ShowsHow> lesson = way || isAsked ? Ref<ShowsHow>() : FirstInScene<ShowsHow>();
    if (way || lesson)
        _lastSeen = Time::UnscaledNow();
    else if (!isAsked && Time::UnscaledNow() - _lastSeen < Blink)
        return;
    const bool wasAny = _way || _lesson, isOther = way.Get() != _way.Get() || bool(lesson) != bool(_lesson);
    if (isOther ? wasAny : !wasAny) // taps before the first one count
        BeginAnew();
    _way = way;
    _lesson = lesson;
}

void Guide::BeginAnew()
{
    _tapsInVain = _timesHelped = 0;
    _idleSince = Time::UnscaledNow();
    _lostFrom = Never;
    if (_hand)
        _hand->Destroy();
}

/// Beside all buttons, or while a hand shows something else.
bool Guide::IsInVain(Point tap) const
{
    constexpr float Beside = 250;
    const Object* below = Input::UiBelow();
    if (_way)
        return !below || !below->GetAbove<Button>();
    const ShowsHow::Kind shown = _lesson ? _lesson->_kind : ShowsHow::Otherwise;
    return shown == ShowsHow::Otherwise ||
           (shown == ShowsHow::TapsThings && !(below && below->GetAbove<HearsDown>())) ||
           (shown == ShowsHow::TapsThere && Distance(tap, Hand::Middle(_lesson->Owner())) > Beside);
}

void Guide::OnFrame()
{
    constexpr int Taps = 3, Times = 3;
    constexpr double Patience = 8, UntilItHelps = 1, LongestTap = 0.5; // seconds; who holds does what a hand may show
    const double now = Time::UnscaledNow();
    const PointerState& finger = Input::Pointer();
    if (AnyFingerActs() || Input::AnythingWentDown() || Input::RawStick() != Point{}) // by keys, too
        _idleSince = now;
    if (Time::Scale == 0) // it would lie over what has stopped the game
        return BeginAnew();
    if (finger._wentDown) {
        _fingerDown = finger._position;
        _pressed = now;
        const Object* below = Input::UiBelow();
        if (_way && below && static_cast<WayOn*>(below->GetAbove<WayOn>()) == _way.Get()) {
            _way->SwitchOn(false);
            BeginAnew();
        }
    }
    if (finger._wentUp && now - _pressed < LongestTap && Distance(finger._position, _fingerDown) < DragBegins()) {
        _tapsInVain = IsInVain(finger._position) ? _tapsInVain + 1 : 0;
        if (_tapsInVain == Taps)
            _lostFrom = now + UntilItHelps; // the third one may have been right
    }
    const bool isLost = now > _lostFrom || now - _idleSince > Patience * (1 << _timesHelped);
    if (isLost && (_way || _lesson) && _timesHelped < Times)
        Help();
}

void Guide::Help()
{
    ++_timesHelped;
    _tapsInVain = 0;
    _lostFrom = Never;
    _idleSince = Time::UnscaledNow();
    if (!DoesAnybodySpeak()) // else that may be what tells the child
        AudioController::Current().PlayTitle();
    if (!_way || _hand)
        return;
    _hand = &Copy(*Packed("Games/Kit/Hands/OnButton"), &Owner());
    _hand->Child(0).SetWorldPosition(_way->Owner().WorldPosition());
}
