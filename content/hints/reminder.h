#pragma once
#include "content/hints/hint.h"
#include "content/hints/way_on.h"
#include "engine/sound/speech.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"

/// Gives a child something to do, and can say and show it again.
class TaskGiver : public HintProvider {
public:
    virtual void SayTask() = 0;
    /// False while the task is still being told, when something covers it, and when all is done.
    virtual bool IsWaitingForChild() const = 0;
    virtual float Patience() const { return 10; } // seconds until the task is first repeated
    virtual int CurrentStep() const { return 0; } // a page, or whatever else has a task of its own

    // A child may read a page alone, perhaps with a finger on its words. The child isn't disturbed until it has had
    // time to read. On the first page it gets less time, as it may not know what to do.
    virtual bool IsReadAlone() const { return false; }
    virtual float TimeToRead() const { return CurrentStep() > 0 ? 60 : 30; } // seconds
};

/// Tells a child again what to do if it has done nothing for a while, or only taps things that don't react. Put it on
/// the same object as a TaskGiver. The pause before each repetition is longer than the last one. After a few
/// repetitions the child is left alone until it touches something. The next step begins with a short pause again.
class Reminder final : public Component {
public:
    bool IsChildsTurn() const;                     // the app waits for the child, and nobody speaks or shows anything
    bool IsLost() const { return _taps.IsLost(); } // the child's last taps did nothing
    /// True if a voice that begins now would only answer a useless tap. Such a voice mustn't interrupt another one.
    bool IsSaidInVain() const;

private:
    struct Step {
        int _number = 0;
        Ref<WayOn> _way; // the button to tap next; set once nothing else is left to do
        bool operator==(const Step&) const = default;
    };
    Step PresentStep() const;
    void NoteStep();
    bool IsWaiting() const; // something is left for the child to do
    bool IsReading() const;
    float Patience() const;
    void SayTask();
    void ShowTask() const;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnFocus(bool) override;
    void LookAtChild();
    void NoteTouch();
    void HelpOn();

    Step _step;            // the members below are about this step
    float _timeOnPage = 0; // seconds in which it was the child's turn
    EverLater _idle;
    TapsInVain _taps;
    double _touched = 0;

    DESCRIBE(Reminder, Component)
};
