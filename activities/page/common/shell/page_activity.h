#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/must_be_on.h"
#include "engine/sound/clip.h"

namespace engine {
class Button;
class Speaker;
}

/// Base of the manager on the root of every activity that is a scene of its own. It ends them all in one way: the win
/// screen, then three stars, whatever the child did; and each of the two only once. Beside Back it has a speaker that
/// says again what to do.
class PageActivity : public Component, public TaskGiver, public MustBeOn {
public:
    enum class GameplayProgress { Running, Complete, Quit };

    static inline Ref<PageActivity> Instance; // the one made last
    /// None unless the running activity is of this class or interface.
    template <class T>
    static Maybe<T> Running()
    {
        return Maybe(dynamic_cast<T*>(Instance.Get()));
    }

    virtual void ShowWinScreen(); // ExitGame follows by itself
    void ExitGame();              // reports the three stars
    /// To be said as soon as the child has nothing left to do, before any praise: who leaves from now on has finished.
    void Solved();
    virtual void PageSolved() {} // the present page has got its last right answer
    void GiveUp();               // its data can't be played: the child is told, and leaves
    bool HasWon() const { return _hasWon; }

    void SayTask() override;
    bool IsWaitingForChild() const override;
    HintSequence GetHints() override; // who knows a step that counts shows that one

    GameplayProgress gameplayProgress = GameplayProgress::Running;
    Ref<Object> WinScreen;

protected:
    void OnCreate() override; // who has one of its own calls this first, and here as well:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    bool Win();             // the win screen alone; no if that has happened before
    static void PlayHint(); // of the HintProvider that has a HintHelper beside it
    void PlayHintSoon();
    virtual Routine TellTask(); // all that is said of the present step, by Tell()
    Routine Tell(Clip line);    // beside the scene's own voice, so that a finger counts meanwhile
    bool IsTelling() const { return bool(_telling); }

    /// No: whatever the child does now, nothing would come of it. Where that lasts, it is told.
    virtual bool HasWayOn() const;

private:
    Clip _task;
    Ref<Button> _speaker;
    Ref<Speaker> _voice;
    Ref<Job> _telling;
    bool _locksBack = true; // the host's Back is one of its quit buttons
    bool _hasWon = false;

    DESCRIBE(PageActivity, Component, WinScreen, _task, _locksBack, ShowWinScreen, ExitGame)
};
