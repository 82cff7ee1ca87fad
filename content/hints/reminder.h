#pragma once
#include "content/hints/hint.h"

/// Whoever gives a child something to do, and can say and show it again.
class TaskGiver : public HintProvider {
public:
    virtual void SayTask() = 0;
    /// Is it the child's turn? No: it is still being told, something lies over the task, or all is done.
    virtual bool IsWaitingForChild() const = 0;
    virtual float Patience() const { return 10; } // seconds until it is told again for the first time
    virtual int CurrentStep() const { return 0; } // a page, or whatever else is told anew
};

/// Beside a TaskGiver: a child who has done nothing for a while hears and sees again what to do. Each time it gets
/// longer to think, until the next step; and after some times nobody is disturbed until it has touched something.
class Reminder final : public Component {
public:
    bool IsChildsTurn() const; // and nobody speaks or shows anything

private:
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void LookAtChild();

    float _patience = 0;
    float _idle = 0;
    int _step = 0;    // that the patience is for
    int _unheard = 0; // times since the last touch

    DESCRIBE(Reminder, Component)
};
