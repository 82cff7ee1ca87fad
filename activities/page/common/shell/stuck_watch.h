#pragma once
#include "engine/core.h"

namespace engine {
class Speaker;
}

/// Belongs on the object of a PageActivity and its Reminder: notices when the child can't go on, whatever it does. So a
/// mistake in the data, such as a wrong target number, traps nobody in a scene that can't be finished.
class StuckWatch final : public Component {
public:
    /// `hasWayOn`: whether anything that the child can do now has an effect. `task`: the voice that says what to do.
    void Begin(Function<bool()> hasWayOn, Ref<Speaker> task);
    Event<> _isStuck; // raised only once

    /// Call this when the child has asked to hear the task. The time until the task has been said then doesn't count as
    /// time in which the child is stuck.
    void TaskIsSaid() { _answeredUntil = 0; }
    /// False until the child's first touch. If mistakes in the data end an activity before that, it gives no stars.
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
    bool _hasHeardSomething = false; // apart from the task, since the last Look()
    double _answeredUntil = 0;

    DESCRIBE(StuckWatch, Component)
};

/// Whether touching this thing does anything. A button without listeners does nothing.
bool HearsTouch(const Object& thing);
