#include "activities/page/common/shell/stuck_watch.h"
#include "content/hints/hint.h"
#include "content/hints/reminder.h"
#include "engine/scene/world.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "engine/ui/pointer_events.h"
#include <utility>

COMPONENT(StuckWatch);

void StuckWatch::Begin(Function<bool()> hasWayOn, Ref<Speaker> task)
{
    _hasWayOn = std::move(hasWayOn);
    _task = task;
    Every(1, [this] { Look(); });
}

static bool IsSeeingChild() { return Input::AnythingWentDown() || Input::Pointer()._isDown; }
bool StuckWatch::HasSeenChild() const { return _hasSeenChild || IsSeeingChild(); }

void StuckWatch::OnFrame()
{
    constexpr float Answer = 3; // seconds
    _hasHeardSomething |= IsAnyPlaying([this](const Speaker& speaker) { return &speaker != _task.Get(); });
    if (!IsSeeingChild())
        return;
    if (Input::AnythingWentDown())
        NoteTouch();
    _hasSeenChild = true;
    _answeredUntil = Time::Now() + Answer;
}

/// Sets the count of seconds back to 0 if the child can go on. This has to happen before the touch takes effect: the
/// touch may use up the last thing that the child could do, before the next Look() notices it.
void StuckWatch::NoteTouch()
{
    if (_hasWayOn())
        _secondsStuck = 0;
    else if (_secondsStuck == 0 && Get<Reminder>()->IsChildsTurn())
        _secondsStuck = 1; // the count begins only in silence, and Look() may miss a short silence
}

/// Counts the seconds in which the child can't go on. The count pauses while somebody speaks, because the child may be
/// able to go on afterwards. Short sounds that only answer a touch don't pause the count.
void StuckWatch::Look()
{
    constexpr int Patience = 20; // longer than any praise or change of pages
    const bool isAnswer = _secondsStuck > 0 && HearsAnswer();
    const bool isStory = IsHearingStory();
    if (!Get<TaskGiver>()->IsWaitingForChild() || isStory || _hasWayOn())
        _secondsStuck = 0;
    else if ((isAnswer || Get<Reminder>()->IsChildsTurn()) && ++_secondsStuck == Patience)
        _isStuck.Raise();
}

/// A sound that answers a touch follows it closely, and is short.
bool StuckWatch::HearsAnswer() const
{
    constexpr float Longest = 3; // seconds
    return Time::Now() < _answeredUntil &&
           !IsAnyPlaying([](const Speaker& speaker) { return speaker.GetClip().Seconds() > Longest; });
}

/// Returns true if part of a story was heard since the last call. If no component of the activity is a KnowsItsStep,
/// every sound counts as part of a story.
bool StuckWatch::IsHearingStory()
{
    return std::exchange(_hasHeardSomething, false) && !Owner().GetBelow<KnowsItsStep>();
}

// ---- what can be touched ----

static bool HearsTouch(const Component& component)
{
    if (!component.IsOn())
        return false;
    if (const auto* button = dynamic_cast<const Button*>(&component))
        return button->_click.HasListener();
    if (const auto* events = dynamic_cast<const PointerEvents*>(&component))
        return events->_down.HasListener() || events->_up.HasListener() || events->_click.HasListener() ||
               events->_dragBegin.HasListener() || events->_drag.HasListener() || events->_dragEnd.HasListener();
    return dynamic_cast<const HearsClick*>(&component) || dynamic_cast<const HearsDown*>(&component) ||
           dynamic_cast<const HearsDrag*>(&component);
}

bool HearsTouch(const Object& thing)
{
    for (int i = 0; const Component* component = thing.GetOf(Described::TypeOf<Component>(), i); ++i)
        if (HearsTouch(*component))
            return true;
    return thing.Parent() && HearsTouch(*thing.Parent());
}
