#include "content/hints/reminder.h"
#include "content/hints/hint_helper.h"
#include "content/hints/hint_manager.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/control.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "engine/ui/pointer_events.h"
#include <algorithm>
#include <bit>
#include <utility>

COMPONENT(Reminder);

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
    Stop(_showing);
    Stop(_telling);
}

bool Reminder::IsWaiting() const { return IsShown() && (_step._way || Get<TaskGiver>()->IsWaitingForChild()); }

float Reminder::Patience() const { return _step._way ? _step._way->_patience : Get<TaskGiver>()->Patience(); }

void Reminder::SayTask()
{
    _isSaying = true;
    if (_step._way)
        _step._way->Say();
    else
        Get<TaskGiver>()->SayTask();
    _isSaying = false;
}

void Reminder::ShowTask() const
{
    if (_step._way)
        Hint::FromComponent(_step._way->Owner()).Play();
    else if (HintManager* hints = HintManager::instance())
        hints->Play();
}

// ---- who does nothing ----

bool Reminder::IsChildsTurn() const { return IsWaiting() && !IsAnyHeard() && !HintManager::IsShowing(); }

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
    return thing.Get<HearsDrag>() || thing.Get<BeginsHere>();
}

/// Also on what wants to be dragged, or a line to begin there: a tap on it only says its word.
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
    Stop(_showing);
    if (!_taps.IsLost())
        return Stop(_telling);
    _showing = Start(ShowAgain());
    const unsigned times = unsigned(_taps.Count() / TapsInVain::Enough);
    const bool isTime = _taps.Count() % TapsInVain::Enough == 0 && std::has_single_bit(times); // ever more rarely
    if (isTime && !_telling && !IsSentenceHeard())
        _telling = Start(TellAgain());
}

bool Reminder::IsFree() const { return !AnyFingerActs() && IsWaiting(); }

/// The hand goes with every touch, and comes back after it. It may have to wait for what glides home from under the
/// finger.
Routine Reminder::ShowAgain()
{
    constexpr double UntilItIsBack = 1;
    const double until = Time::Now() + UntilItIsBack;
    co_await Until([this, until] {
        if (IsFree())
            ShowTask();
        return HintManager::IsShowing() || Time::Now() > until;
    });
}

/// However quickly it taps on.
Routine Reminder::TellAgain()
{
    constexpr double Pause = 1.2, Patience = 3; // between two lines of an introduction; until it is heard
    double spoken = Time::Now();
    co_await Until([&spoken] {
        if (DoesAnybodySpeak())
            spoken = Time::Now();
        return Time::Now() > spoken + Pause;
    });
    co_await Until([this] { return IsFree(); });
    SayTask();
    const double until = Time::Now() + Patience;
    co_await Until([until] { return IsSentenceHeard() || Time::Now() > until; });
}

/// What a tap says begins with it, or soon after.
Manners Reminder::MannersOfTap() const
{
    constexpr double Answer = 0.5; // seconds
    const PointerState& finger = Input::Pointer();
    const bool isTapped = finger._isDown || finger._wentUp || Time::Now() < _touched + Answer;
    if (_isSaying || !isTapped || !(finger._wentDown ? IsInVain() : _taps.IsOne()))
        return Manners::Speaks;
    const bool tapsOn = _taps.Count() > 2 * TapsInVain::Enough; // else it may be hearing word after word
    if (_telling && tapsOn && IsWaiting() && !IsSentenceHeard())
        return Manners::IsSilent;
    return _taps.IsLost() || IsSentenceHeard() ? Manners::Yields : Manners::Speaks;
}

static const auto asksReminders = engine::MannersOfTap = [] {
    Manners manners = Manners::Speaks;
    for (const Reminder& reminder : All<Reminder>())
        manners = std::max(manners, reminder.MannersOfTap());
    return manners;
};
