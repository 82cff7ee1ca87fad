#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/event.h"
#include "engine/sound/clip.h"
#include "shell/popups/this_child.h"
#include <cmath>

/// Explains a screen to a child who can't read. When nothing covers the screen any more, a voice says what the child
/// can do there. If the child then does nothing, a Reminder says it again, and a picture of a hand shows where to tap.
class ScreenGuide final : public Component, public TaskGiver {
public:
    void SayTask() override;
    bool IsWaitingForChild() const override;
    HintSequence GetHints() override;
    /// Returns what the child can do now: an index into the list `_ways` below, or -1 if there is nothing to do.
    int CurrentStep() const override;

private:
    /// Something that the child can do on this screen.
    struct Way {
        /// The way applies while this object is shown. If the object is a button, it must also be usable. If this is
        /// null, the way always applies.
        Ref<Object> _while;
        /// What the voice says. If this is null, the Speaker component of the ScreenGuide's object plays its own clip.
        Clip _says;
        Clip _brief; // a shorter text, for a child who has heard `_says` before
        /// The button that the child should tap, or the parent object of several buttons to choose from. If this is
        /// null, the child should tap the button that has a ring around it. The ring is a child object of the button,
        /// and has the tag "Ring".
        Ref<Object> _there;
        DESCRIBE_RECORD(Way, _while, _says, _brief, _there)
    };

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void LookAtScreen();
    bool IsQuiet() const; // true if nobody speaks and the screen waits for the child
    void Greet();
    Routine SayToEnd(Clip greeting);
    const Way* Open() const;
    Clip Line() const;
    HintSequence FindHints() const;
    bool IsLookingElsewhere() const;

    std::vector<Way> _ways;       // the first one that applies is used
    bool _greetsAlways = false;   // true: also speaks if the child has just heard the same text on another screen
    Event<> _outOfSight;          // tells the screen to scroll until the child can see what to tap
    int _step = -1;               // the previous result of CurrentStep(), to notice a change
    double _scrolled = -INFINITY; // when the child last scrolled
    Ref<Job> _greeting;
    static inline ThisChild<std::vector<Clip>> _told; // the texts that the child has heard, the latest at the end

    DESCRIBE(ScreenGuide, Component, _ways, _greetsAlways, _outOfSight)
};
