#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/event.h"
#include "engine/sound/clip.h"
#include "shell/popups/this_child.h"
#include <cmath>

/// Helps a child who can't read on the screens outside of exercises and games. When nothing covers the screen any more,
/// a voice says what the child can do there. If the child then does nothing, a Reminder says it again, and a picture of
/// a hand shows where to tap.
class ScreenGuide final : public Component, public TaskGiver {
public:
    void SayTask() override;
    bool IsWaitingForChild() const override;
    HintSequence GetHints() override;
    int CurrentStep() const override; // the index in _ways of the one that applies now

private:
    /// Something that the child can do on this screen.
    struct Way {
        Ref<Object> _while; // applies while this object is shown and, if it is a button, can be used; null: always
        Clip _says;         // what the voice says; null: the clip of the Speaker on the same object
        Clip _brief;        // a shorter text for a child who has heard the other one
        Ref<Object> _there; // where to tap: a button, or the parent of all choices; null: what has a ring around it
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
    bool _greetsAlways = false;   // speaks even if the last screen was of the same kind, such as another book's cover
    Event<> _outOfSight;          // raised if the child can't see where to tap; the screen then has to scroll there
    int _step = -1;               // the index of the way that applied at the last look
    double _scrolled = -INFINITY; // when the child last scrolled
    Ref<Job> _greeting;
    static inline ThisChild<std::vector<Clip>> _told; // what the child has heard, each text once, the latest last

    DESCRIBE(ScreenGuide, Component, _ways, _greetsAlways, _outOfSight)
};
