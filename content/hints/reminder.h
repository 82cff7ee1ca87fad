#pragma once
#include "content/hints/hint.h"
#include "content/hints/way_on.h"
#include "engine/sound/speech.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"

/// Whoever gives a child something to do, and can say and show it again.
class TaskGiver : public HintProvider {
public:
    virtual void SayTask() = 0;
    /// Is it the child's turn? No: it is still being told, something lies over the task, or all is done.
    virtual bool IsWaitingForChild() const = 0;
    virtual float Patience() const { return 10; } // seconds until it is told again for the first time
    virtual int CurrentStep() const { return 0; } // a page, or whatever else is told anew

    // Nobody disturbs who reads a page alone, perhaps with a finger on its words, until there was time enough for it.
    virtual bool IsReadAlone() const { return false; }
    virtual float TimeToRead() const { return CurrentStep() > 0 ? 60 : 30; } // on the first page it may be lost
};

/// Beside a TaskGiver: a child who has done nothing for a while, or only taps, hears and sees again what to do. Who
/// does nothing gets longer to think each time, until the next step; and after some times nobody is disturbed until it
/// has touched something.
class Reminder final : public Component {
public:
    bool IsChildsTurn() const; // and nobody speaks or shows anything
    bool IsLost() const { return _taps.IsLost(); }
    bool IsSaidInVain() const; // what begins to speak now: it cuts nobody off

private:
    struct Step {
        int _number = 0;
        Ref<WayOn> _way; // all else is done
        bool operator==(const Step&) const = default;
    };
    Step PresentStep() const;
    void NoteStep();
    bool IsWaiting() const; // for the child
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

    Step _step;            // that the rest is for
    float _timeOnPage = 0; // while it was the child's
    EverLater _idle;
    TapsInVain _taps;
    double _touched = 0;

    DESCRIBE(Reminder, Component)
};
