#include "content/hints/reminder.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_helper.h"
#include "content/hints/hint_manager.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/control.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "engine/ui/pointer_events.h"
#include <utility>

COMPONENT(Reminder);

static bool IsSomethingShown()
{
    const HintManager* hints = HintManager::instance();
    return hints && hints->Hand() && hints->Hand()->Owner().IsShown();
}

void Reminder::OnCreate()
{
    if (!Get<HintHelper>())
        Owner().Add<HintHelper>();
}

void Reminder::OnStart()
{
    constexpr float Glance = 0.5f; // seconds between two looks
    _step = PresentStep();
    _patience = Patience();
    Every(Glance, [this] { LookAtChild(Glance); });
}

void Reminder::OnFrame()
{
    LookAtTaps();
    if (!AnyFingerActs())
        return;
    _touched = Time::Now();
    _idle = 0;
    _unheard = 0;
    if (IsChildsTurn() && !_step._way)
        _patience = 2 * Patience(); // it has begun, and thinks
}

/// It may be the next morning.
void Reminder::OnFocus(bool)
{
    _unheard = 0;
    _patience = Patience();
}

// ---- what to do ----

Reminder::Step Reminder::PresentStep() const { return {Get<TaskGiver>()->CurrentStep(), WayOn::Open()}; }

void Reminder::NoteStep()
{
    if (const Step now = PresentStep(); std::exchange(_step, now) == now)
        return;
    _patience = Patience();
    _taps.Forget();
    _isToBeTold = false;
    Stop(_help);
}

/// Who has done all and sees no button won't find it by thinking.
float Reminder::Patience() const
{
    constexpr float UntilItLooks = 4;
    return _step._way ? UntilItLooks : Get<TaskGiver>()->Patience();
}

void Reminder::SayTask()
{
    _isTelling = true;
    if (_step._way)
        _step._way->Get<Speaker>()->PlayOnce(_step._way->_says);
    else
        Get<TaskGiver>()->SayTask();
    _isTelling = false;
}

void Reminder::ShowTask() const
{
    if (_step._way)
        Hint::FromComponent(_step._way->Owner()).Play();
    else if (HintManager* hints = HintManager::instance())
        hints->Play();
}

// ---- who does nothing ----

bool Reminder::IsChildsTurn() const
{
    const bool isSomethingSaid = IsAnyHeard([](const Speaker&) { return true; });
    return Get<TaskGiver>()->IsWaitingForChild() && !isSomethingSaid && !IsSomethingShown();
}

void Reminder::LookAtChild(float passed)
{
    constexpr int Times = 3;
    NoteStep();
    if (_unheard == Times || !IsChildsTurn()) {
        _idle = 0;
        return;
    }
    _idle += passed;
    if (_idle < _patience)
        return;
    _idle = 0;
    _patience *= 2;
    ++_unheard;
    SayTask();
    ShowTask();
}

// ---- who only taps ----

static bool WantsDrag(const Object& thing)
{
    if (const KnowsItsStep* movable = thing.Get<KnowsItsStep>())
        return movable->Step()._points.size() != 1;
    if (const PointerEvents* events = thing.Get<PointerEvents>())
        return events->_dragBegin.HasListener() || events->_drag.HasListener() || events->_dragEnd.HasListener();
    return thing.Get<HearsDrag>();
}

/// Also on what wants to be dragged: a tap on it only says its word.
static bool IsInVain()
{
    const Object* touched = Input::UiBelow();
    if (Input::IsOverUi() && !touched)
        return false; // it has burst
    for (const Object* thing = touched; thing; thing = thing->Parent()) {
        const Control* control = thing->Get<Control>();
        if (WantsDrag(*thing) || (control && !control->IsUsable()))
            return true;
        if (thing->Get<HearsClick>() || thing->Get<HearsDown>())
            return false;
    }
    return true;
}

static const Object* OnlyWantsTap()
{
    for (const Object* thing = Input::UiBelow(); thing; thing = thing->Parent())
        if (thing->Get<HearsClick>())
            return thing;
    return nullptr;
}

void Reminder::LookAtTaps()
{
    _taps.Watch(&IsInVain, &OnlyWantsTap);
    if (!Input::Pointer()._wentUp)
        return;
    NoteStep();
    Stop(_help);
    const bool isThird = _taps.Count() % TapsInVain::Enough == 0;
    _isToBeTold = _taps.IsLost() && (_isToBeTold || (isThird && !IsSentenceHeard()));
    if (_taps.IsLost())
        _help = Start(HelpWhoTaps());
}

/// The hand goes with every touch, so it comes back after each. It may have to wait for what glides home from under the
/// finger.
Routine Reminder::HelpWhoTaps()
{
    constexpr double UntilItIsBack = 1;
    const double until = Time::Now() + UntilItIsBack;
    const auto isFree = [this] { return !AnyFingerActs() && Get<TaskGiver>()->IsWaitingForChild(); };
    co_await Until([&] { return isFree() && (ShowTask(), IsSomethingShown() || Time::Now() > until); });
    co_await Until([&] { return !_isToBeTold || (isFree() && !DoesAnybodySpeak()); });
    if (std::exchange(_isToBeTold, false))
        SayTask();
}

/// What a tap says begins with it, or soon after.
bool Reminder::IsTapInVain() const
{
    constexpr double Answer = 0.5; // seconds
    const PointerState& finger = Input::Pointer();
    if (_isTelling || !(finger._isDown || finger._wentUp || Time::Now() < _touched + Answer))
        return false;
    return (_taps.IsLost() || IsSentenceHeard()) && (finger._wentDown ? IsInVain() : _taps.IsOne());
}

static const auto asksReminder = engine::IsTapInVain = [] {
    for (const Reminder& reminder : All<Reminder>())
        return reminder.IsTapInVain();
    return false;
};
