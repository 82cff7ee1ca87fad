#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/event.h"
#include "engine/sound/clip.h"
#include "shell/popups/this_child.h"
#include <cmath>

/// On a screen outside of exercises and games, where a child who can't read may stand alone. Once nothing lies over the
/// screen it says what can be done there; later a Reminder says it again, and the hand shows it.
class ScreenGuide final : public Component, public TaskGiver {
public:
    void SayTask() override;
    bool IsWaitingForChild() const override;
    HintSequence GetHints() override;
    int CurrentStep() const override; // which of the ways is open

private:
    /// What can be done while something is shown.
    struct Way {
        Ref<Object> _while; // and usable, if it is a button; none: always
        Clip _says;         // none: what the speaker has
        Clip _brief;        // greets who knows the rest already
        Ref<Object> _there; // a button, or all that there is to choose from; none: what has the ring
        DESCRIBE_RECORD(Way, _while, _says, _brief, _there)
    };

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void LookAtScreen();
    bool IsQuiet() const; // and waits for the child
    void Greet();
    Routine SayToEnd(Clip greeting);
    const Way* Open() const;
    Clip Line() const;
    HintSequence FindHints() const;
    bool IsLookingElsewhere() const;

    std::vector<Way> _ways;       // the first one that fits
    bool _greetsAlways = false;   // also who comes from its like: the next book's cover
    Event<> _outOfSight;          // what could be touched: brings it back
    int _step = -1;               // that the present words are for
    double _scrolled = -INFINITY; // by the child
    Ref<Job> _greeting;
    static inline ThisChild<std::vector<Clip>> _told; // each once, the latest last

    DESCRIBE(ScreenGuide, Component, _ways, _greetsAlways, _outOfSight)
};
