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

/// Returns true if a tap here doesn't help the child on. This includes taps on a card that must be dragged, or on a dot
/// where a line must be begun, even if the tap says a word.
static bool IsInVain()
{
    const Object* touched = Input::UiBelow();
    if (Input::IsOverUi() && !touched)
        return false; // the touch has made it vanish, like a balloon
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

constexpr float Glance = 0.5f; // seconds between two looks at the child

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
        NoteStep(); // if the touch has led to the next step, all counts begin again
    }
    if (!isTouched && _taps.IsLost() && IsWaiting() && !IsReading())
        HelpOn();
}

void Reminder::NoteTouch()
{
    _touched = Time::Now();
    if (_step._way)
        _idle.Return(0, EverLater::Times - 1); // the child may go on drawing for a long time
    else if (IsChildsTurn())
        _idle.Return(1, 1); // the child has begun, and may be thinking
    _idle.Wait();
}

/// Begins to count anew: the app may come back the next morning.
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

// ---- when the child does nothing ----

bool Reminder::IsChildsTurn() const { return IsWaiting() && !IsAnyPlaying() && !HintManager::IsShowing(); }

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

/// Helps a child who only taps in vain. Every touch hides the hint's hand, so this shows the hand again right after the
/// touch, or once a card has glided back to its place. The task is spoken as soon as no other voice is heard.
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
    if (!HintManager::IsShowing()) // the hand isn't shown yet if the last touch was more than a second ago
        ShowTask();
}

/// The last tap still counts after the finger has been lifted, because some words are only spoken then.
bool Reminder::IsSaidInVain() const
{
    const bool isTapInVain = Input::Pointer()._wentDown ? IsInVain() : _taps.IsTouchInVain();
    return isTapInVain && (_taps.IsLost() || IsSentenceHeard());
}

static const auto asksReminders = engine::IsSaidInVain = [] {
    for (const Reminder& reminder : All<Reminder>())
        if (reminder.IsSaidInVain())
            return true;
    return false;
};
