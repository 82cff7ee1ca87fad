#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/must_be_on.h"
#include "engine/sound/clip.h"

namespace engine {
class Button;
class Speaker;
}

/// Base of every activity's manager. The manager is a component on the activity's outermost object.
/// An activity ends with the win screen. Then the manager reports three stars: every child gets all three, even after
/// many mistakes. The manager also adds a speaker button beside the Back button. A tap on it repeats the task.
class PageActivity : public Component, public TaskGiver, public MustBeOn {
public:
    enum class GameplayProgress { Running, Complete, Quit };

    static inline Ref<PageActivity> Instance; // the activity that was made last
    /// Returns the running activity if it is of this class or interface, otherwise nothing.
    template <class T>
    static Maybe<T> Running()
    {
        return Maybe(dynamic_cast<T*>(Instance.Get()));
    }

    virtual void ShowWinScreen(); // shows the win screen, then calls ExitGame()
    void ExitGame();              // ends the activity and reports its three stars
    /// Call this as soon as the child has nothing left to do, before any praise. If the child leaves after that, the
    /// activity still counts as finished.
    void Solved();
    virtual void PageSolved() {} // called when the child has given a page's last right answer
    void GiveUp(); // call it if mistakes in the data make the activity unplayable: tells the child and leaves
    bool HasWon() const { return _hasWon; }

    void SayTask() override;
    bool IsWaitingForChild() const override;
    /// Shows a right answer; if none is known, shows everything that can be tapped or dragged.
    HintSequence GetHints() override;

    GameplayProgress gameplayProgress = GameplayProgress::Running;
    Ref<Object> WinScreen;

protected:
    /// If you override this function or FindMistakes, call the base class's version first.
    void OnCreate() override;
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    /// Shows the win screen without calling ExitGame(). Returns false if the activity has been won or given up already.
    bool Win();
    /// Lets a hand on the screen show the child what to do. GetHints() says what the hand does. Some pages have hints
    /// of their own, which are shown instead (see content/hints/hint_helper.h).
    static void PlayHint();
    void PlayHintSoon(); // calls PlayHint() after a second
    /// Says the present task. Override this if the task changes from step to step, and call Tell() for each line.
    virtual Routine TellTask();
    Routine Tell(Clip line); // says a line while the child can go on playing
    bool IsTelling() const { return bool(_telling); }

    /// Returns true if the child can still go on with the activity. If this function returns false for a while, a popup
    /// tells the child that the activity can't be played, and the activity closes.
    virtual bool HasWayOn() const;

private:
    Clip _task;
    Ref<Button> _speaker;
    Ref<Speaker> _voice;
    Ref<Job> _telling;
    bool _locksBack = true; // if true, the child can't tap the app's own Back button while the activity ends
    bool _hasWon = false;

    DESCRIBE(PageActivity, Component, WinScreen, _task, _locksBack, ShowWinScreen, ExitGame)
};
