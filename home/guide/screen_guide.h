#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/event.h"
#include "engine/sound/clip.h"
#include "shell/popups/this_child.h"
#include <cmath>

/// Helps a child who can't read and may be alone, on a screen outside of exercises and games. Once nothing covers the
/// screen, it says what can be done there; later a Reminder says it again, and the hand shows it.
class ScreenGuide final : public Component, public TaskGiver {
public:
    void SayTask() override;
    bool IsWaitingForChild() const override;
    HintSequence GetHints() override;
    int CurrentStep() const override; // the index of the way that applies now

private:
    /// One thing that can be done here, and when.
    struct Way {
        Ref<Object> _while; // applies while this shows and, if it is a button, is usable; null: always
        Clip _says;         // null: the clip of the Speaker beside this component
        Clip _brief;        // a shorter greeting for a child who has heard the other one
        Ref<Object> _there; // where to tap: a button, or the parent of all choices; null: the card marked by a ring
        DESCRIBE_RECORD(Way, _while, _says, _brief, _there)
    };

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void LookAtScreen();
    bool IsQuiet() const; // nobody speaks, and the screen waits for the child
    void Greet();
    Routine SayToEnd(Clip greeting);
    const Way* Open() const;
    Clip Line() const;
    HintSequence FindHints() const;
    bool IsLookingElsewhere() const;

    std::vector<Way> _ways;       // the first one that applies is used
    bool _greetsAlways = false;   // also greets after a screen of the same kind, such as another book's cover
    Event<> _outOfSight;          // raised when nothing to tap is in sight; the screen then scrolls to something
    int _step = -1;               // the index of the way that applied at the last look
    double _scrolled = -INFINITY; // when the child last scrolled
    Ref<Job> _greeting;
    static inline ThisChild<std::vector<Clip>> _told; // greetings heard so far, each once, the latest last

    DESCRIBE(ScreenGuide, Component, _ways, _greetsAlways, _outOfSight)
};
