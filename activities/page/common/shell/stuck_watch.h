#pragma once
#include "engine/core.h"

namespace engine {
class Speaker;
}

/// Raises the event _isStuck when the child can't go on with the activity any more. This happens if there is a mistake
/// in the data, such as a wrong target number. PageActivity adds this component to its own object, together with the
/// Reminder that this component needs.
class StuckWatch final : public Component {
public:
    /// Starts watching. `hasWayOn` must return true as long as the child can go on with the activity. `task` is the
    /// speaker that says what to do.
    void Begin(Function<bool()> hasWayOn, Ref<Speaker> task);
    Event<> _isStuck; // raised once, when the child has been stuck for a while

    /// Call this when the child taps the button that repeats the task. The count of seconds in which the child is
    /// stuck then pauses while the task is said. Short sounds that only answer a touch don't pause it.
    void NoteTaskRepeated() { _answeredUntil = 0; }
    /// Returns false until the child first touches the screen. If an activity ends before that, because of mistakes in
    /// its data, it gives no stars.
    bool HasSeenChild() const;

private:
    void OnFrame() override;
    void NoteTouch();
    void Look();
    bool HearsAnswer() const;
    bool IsHearingStory();

    Function<bool()> _hasWayOn;
    Ref<Speaker> _task;
    int _secondsStuck = 0;
    bool _hasSeenChild = false;
    bool _hasHeardSomething = false; // true if any sound other than the task was heard since the last Look()
    double _answeredUntil = 0;

    DESCRIBE(StuckWatch, Component)
};

/// Returns true if touching this thing does anything. A button without listeners does nothing.
bool HearsTouch(const Object& thing);
