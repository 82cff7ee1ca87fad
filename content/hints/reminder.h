#pragma once
#include "content/hints/hint.h"
#include "content/hints/way_on.h"
#include "engine/sound/speech.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"

/// Base of components that give a child something to do, and can say and show it again.
class TaskGiver : public HintProvider {
public:
    virtual void SayTask() = 0;
    /// Returns false while the task is still being explained, while something covers it, and when everything is done.
    virtual bool IsWaitingForChild() const = 0;
    virtual float Patience() const { return 10; } // seconds until the task is repeated for the first time
    virtual int CurrentStep() const { return 0; } // a number that changes with each new task, such as the page number

    // On some pages a child reads alone, perhaps with a finger on the words. The Reminder leaves the child alone for
    // TimeToRead(). This time is shorter on the first page, where the child may not know what to do.
    virtual bool IsReadAlone() const { return false; }
    virtual float TimeToRead() const { return CurrentStep() > 0 ? 60 : 30; } // seconds
};

/// Repeats the task if a child has done nothing for a while, or only taps things that don't react. Put it on the same
/// object as a TaskGiver.
/// The pauses between the repetitions become longer and longer. After a few repetitions, the Reminder waits until the
/// child touches something. In the next step of the activity it begins with a short pause again.
class Reminder final : public Component {
public:
    bool IsChildsTurn() const; // true if the app waits for the child, no voice is heard and no hint is shown
    bool IsLost() const { return _taps.IsLost(); } // true if the child's last taps had no effect
    /// Returns true if the word that the child has just tapped must not interrupt a voice, because the tap was useless.
    /// For example, the child taps a card that has to be dragged, while a voice explains the task.
    bool IsSaidInVain() const;

private:
    struct Step {
        int _number = 0;
        Ref<WayOn> _way; // the button that the child has to tap now to go on; null if there is none
        bool operator==(const Step&) const = default;
    };
    Step PresentStep() const;
    void NoteStep();
    bool IsWaiting() const; // like IsChildsTurn(), but also true while a voice is heard or a hint is shown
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

    Step _step;            // the step that the members below are about
    float _timeOnPage = 0; // seconds that the child has had on this page so far
    EverLater _idle;
    TapsInVain _taps;
    double _touched = 0;

    DESCRIBE(Reminder, Component)
};
