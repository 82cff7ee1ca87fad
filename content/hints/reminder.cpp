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
#include <utility>

COMPONENT(Reminder);

// ---- taps in vain ----

static bool WantsDrag(const Object& thing)
{
    if (const KnowsItsStep* movable = thing.Get<KnowsItsStep>())
        return movable->Step()._points.size() != 1;
    if (const PointerEvents* events = thing.Get<PointerEvents>())
        return events->_dragBegin.HasListener();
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

// ---- in every frame ----

void Reminder::OnCreate()
{
    if (!Get<HintHelper>())
        Owner().Add<HintHelper>();
}

constexpr float Glance = 0.5f; // seconds between two looks

void Reminder::OnStart()
{
    _step = PresentStep();
    Every(Glance, [this] { LookAtChild(); });
}

void Reminder::OnFrame()
{
    _taps.Watch(&IsInVain, &OnlyWantsTap);
    const bool isTouched = AnyFingerActs();
    if (isTouched)
        NoteTouch();
    if (Input::Pointer()._wentUp) {
        if (IsReading())
            _taps.Forgive();
        NoteStep(); // which the touch has led to, and isn't a part of
    }
    if (!isTouched && _taps.IsLost() && IsWaiting() && !IsReading())
        HelpOn();
}

void Reminder::NoteTouch()
{
    _touched = Time::Now();
    if (_step._way)
        _idle.Return(0, EverLater::Times - 1); // it may go on drawing for long
    else if (IsChildsTurn())
        _idle.Return(1, 1); // it has begun, and thinks
    _idle.Wait();
}

/// It may be the next morning.
void Reminder::OnFocus(bool)
{
    _idle = {};
    _timeOnPage = 0;
}

// ---- what to do ----

Reminder::Step Reminder::PresentStep() const { return {Get<TaskGiver>()->CurrentStep(), WayOn::Open()}; }

void Reminder::NoteStep()
{
    if (const Step now = PresentStep(); std::exchange(_step, now) == now)
        return;
    _idle = {};
    _timeOnPage = 0;
    _taps.Forget();
}

bool Reminder::IsWaiting() const { return IsShown() && (_step._way || Get<TaskGiver>()->IsWaitingForChild()); }

bool Reminder::IsReading() const
{
    const TaskGiver& page = *Get<TaskGiver>();
    return page.IsReadAlone() && _timeOnPage < page.TimeToRead();
}

float Reminder::Patience() const { return _step._way ? _step._way->_patience : Get<TaskGiver>()->Patience(); }

void Reminder::SayTask()
{
    if (_step._way)
        _step._way->Say();
    else
        Get<TaskGiver>()->SayTask();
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

void Reminder::LookAtChild()
{
    NoteStep();
    if (IsWaiting())
        _timeOnPage += Glance;
    if (!IsChildsTurn())
        return _idle.Wait();
    if (IsReading() || !_idle.IsTime(Patience()))
        return;
    SayTask();
    ShowTask();
}

/// The hand goes with every touch, and comes back after it, once what glides home from under the finger has arrived.
/// The task is said between two words of what the child taps, however quickly it taps on.
void Reminder::HelpOn()
{
    constexpr double UntilItIsBack = 1;
    if (Time::Now() < _touched + UntilItIsBack && !HintManager::IsShowing())
        ShowTask();
    if (IsSentenceHeard())
        return _taps.NoteTold();
    if (DoesAnybodySpeak() || !_taps.IsTime())
        return;
    SayTask();
    if (!HintManager::IsShowing()) // it was not its turn yet when it touched
        ShowTask();
}

/// Until the next touch, also what only follows it.
bool Reminder::IsSaidInVain() const
{
    const bool isTapInVain = Input::Pointer()._wentDown ? IsInVain() : _taps.IsOne();
    return isTapInVain && (_taps.IsLost() || IsSentenceHeard());
}

static const auto asksReminders = engine::IsSaidInVain = [] {
    for (const Reminder& reminder : All<Reminder>())
        if (reminder.IsSaidInVain())
            return true;
    return false;
};
