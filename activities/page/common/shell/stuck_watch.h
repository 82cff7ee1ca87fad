#pragma once
#include "engine/core.h"

namespace engine {
class Speaker;
}

/// Beside a PageActivity and its Reminder: notices when the child can't go on, whatever it does. A slip in the data,
/// such as the number of another target, keeps nobody in a scene that it can't finish.
class StuckWatch final : public Component {
public:
    /// `hasWayOn`: would anything come of what the child could do now? `task` is the voice that says what to do.
    void Begin(Function<bool()> hasWayOn, Ref<Speaker> task);
    Event<> _isStuck; // once

    void TaskIsSaid() { _answeredUntil = 0; } // the child has asked for it: what is heard now answers no other touch
    /// Data that end an activity by themselves give no child its stars.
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
    bool _hasHeardSomething = false; // other than the task, since the last look
    double _answeredUntil = 0;

    DESCRIBE(StuckWatch, Component)
};

/// Does a touch of this thing do anything? A button that nobody listens to does nothing.
bool HearsTouch(const Object& thing);
