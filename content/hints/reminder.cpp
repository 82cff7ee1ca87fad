#include "content/hints/reminder.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_helper.h"
#include "content/hints/hint_manager.h"
#include "engine/sound/speech.h"
#include "engine/ui/control.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "engine/ui/pointer_events.h"
#include <utility>

COMPONENT(Reminder);

namespace {
constexpr float Glance = 0.5f; // seconds between two looks at the child
constexpr int Times = 3;

bool IsSomethingShown()
{
    const HintManager* hints = HintManager::instance();
    return hints && hints->Hand() && hints->Hand()->Owner().IsShown();
}

void ShowTask()
{
    if (HintManager* hints = HintManager::instance())
        hints->Play();
}

/// Many children only know taps. After three in vain the child is told at once, and the hand comes back after each
/// further one.
class TapsInVain final : public Component {
public:
    bool OnlySpeaks() const;

private:
    void OnFrame() override;
    static bool IsInVain();
    bool IsTap() const { return Distance(Input::Pointer()._position, _fingerDown) < DragBegins(); }
    void Count();

    Point _fingerDown;
    bool _isInVain = false; // what it touches, before that has answered
    int _taps = 0;
    int _step = 0;
    bool _isToBeTold = false, _isToBeShown = false;
    bool _isTelling = false; // itself
    double _tapped = 0;

    DESCRIBE(TapsInVain, Component)
};
COMPONENT(TapsInVain);

bool WantsDrag(const Object& thing)
{
    if (const KnowsItsStep* movable = thing.Get<KnowsItsStep>())
        return movable->Step()._points.size() != 1;
    if (const PointerEvents* events = thing.Get<PointerEvents>())
        return events->_dragBegin.HasListener() || events->_drag.HasListener() || events->_dragEnd.HasListener();
    return thing.Get<HearsDrag>();
}

/// Also on what wants to be dragged: a tap on it only says its word.
bool TapsInVain::IsInVain()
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

void TapsInVain::Count()
{
    const PointerState& finger = Input::Pointer();
    if (finger._wentDown) {
        _fingerDown = finger._position;
        _isInVain = IsInVain();
    }
    _isInVain = _isInVain && IsTap(); // else it draws, or drags
    if (!finger._wentUp)
        return;
    _taps = _isInVain ? _taps + 1 : 0;
    _isToBeShown = _taps >= Times;
    _isToBeTold = _isToBeShown && (_isToBeTold || (_taps % Times == 0 && !IsTaskHeard()));
    _tapped = Time::Now();
}

/// Whatever the present tap says, or the one just before: the child has to hear the task to its end.
bool TapsInVain::OnlySpeaks() const
{
    constexpr float Answer = 0.5f; // seconds
    const PointerState& finger = Input::Pointer();
    if (_isTelling || (_taps < Times && !IsTaskHeard()))
        return false;
    if (finger._wentDown)
        return IsInVain();
    return finger._isDown || finger._wentUp ? _isInVain && IsTap() : Time::Now() < _tapped + Answer;
}

const auto letsTaskFinish = OnlyInSilence = [] {
    for (const TapsInVain& child : All<TapsInVain>())
        if (child.OnlySpeaks())
            return true;
    return false;
};

void TapsInVain::OnFrame()
{
    constexpr float UntilItIsBack = 1; // what glides there from under the finger
    Count();
    TaskGiver& task = *Get<TaskGiver>();
    if (const int step = task.CurrentStep(); std::exchange(_step, step) != step) {
        _taps = 0;
        _isToBeTold = _isToBeShown = false;
    }
    if (!(_isToBeTold || _isToBeShown) || AnyFingerActs() || !task.IsWaitingForChild())
        return;
    if (_isToBeTold && !DoesAnybodySpeak()) {
        _isToBeTold = false;
        _isTelling = true;
        task.SayTask();
        _isTelling = false;
    }
    if (!_isToBeShown)
        return;
    ShowTask();
    _isToBeShown = !IsSomethingShown() && Time::Now() < _tapped + UntilItIsBack;
}
}

void Reminder::OnCreate()
{
    if (!Get<HintHelper>())
        Owner().Add<HintHelper>();
    Owner().Add<TapsInVain>();
}

void Reminder::OnStart()
{
    _patience = Get<TaskGiver>()->Patience();
    _step = Get<TaskGiver>()->CurrentStep();
    Every(Glance, [this] { LookAtChild(); });
}

void Reminder::OnFrame()
{
    if (!AnyFingerActs())
        return;
    _idle = 0;
    _unheard = 0;
    if (IsChildsTurn())
        _patience = 2 * Get<TaskGiver>()->Patience(); // it has begun, and thinks
}

bool Reminder::IsChildsTurn() const
{
    const bool isSomethingSaid = IsAnyHeard([](const Speaker&) { return true; });
    return Get<TaskGiver>()->IsWaitingForChild() && !isSomethingSaid && !IsSomethingShown();
}

void Reminder::LookAtChild()
{
    TaskGiver& task = *Get<TaskGiver>();
    if (const int step = task.CurrentStep(); step != _step) {
        _step = step;
        _patience = task.Patience();
    }
    if (_unheard == Times || !IsChildsTurn()) {
        _idle = 0;
        return;
    }
    _idle += Glance;
    if (_idle < _patience)
        return;
    _idle = 0;
    _patience *= 2;
    ++_unheard;
    task.SayTask();
    ShowTask();
}
