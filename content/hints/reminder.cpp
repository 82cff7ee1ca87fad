#include "content/hints/reminder.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_helper.h"
#include "content/hints/hint_manager.h"
#include "engine/sound/speaker.h"
#include "engine/ui/finger_way.h"

COMPONENT(Reminder);

namespace {
constexpr float Glance = 0.5f; // seconds between two looks at the child
constexpr int Times = 3;

/// What loops is music, or the sea.
bool IsSomethingSaid()
{
    for (const Speaker& speaker : All<Speaker>())
        if (speaker.IsPlaying() && !speaker.Loops())
            return true;
    return false;
}

bool IsSomethingShown()
{
    const HintManager* hints = HintManager::instance();
    return hints && hints->Hand() && hints->Hand()->Owner().IsShown();
}
}

void Reminder::OnCreate()
{
    if (!Get<HintHelper>())
        Owner().Add<HintHelper>();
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
    return Get<TaskGiver>()->IsWaitingForChild() && !IsSomethingSaid() && !IsSomethingShown();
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
    if (HintManager* hints = HintManager::instance())
        hints->Play();
}
