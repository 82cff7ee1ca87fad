#pragma once
#include "engine/core.h"

/// Base of the manager on the root of every activity that is a scene of its own. It ends them all in one way: the win
/// screen, then three stars, whatever the child did; and each of the two only once.
class PageActivity : public Component {
public:
    enum class GameplayProgress { Running, Complete, Quit };

    static inline Ref<PageActivity> Instance; // the one made last
    /// None unless the running activity is of this class or interface.
    template <class T>
    static T* Running()
    {
        return dynamic_cast<T*>(Instance.Get());
    }

    virtual void ShowWinScreen(); // ExitGame follows by itself
    void ExitGame();              // reports the three stars
    /// To be said as soon as the child has nothing left to do, before any praise: who leaves from now on has finished.
    void Solved();
    virtual void PageSolved() {} // the present page has got its last right answer
    void GiveUp();               // its data can't be played: the child is told, and leaves
    bool HasWon() const { return _hasWon; }

    GameplayProgress gameplayProgress = GameplayProgress::Running;
    Ref<Object> WinScreen;

protected:
    void OnCreate() override; // who has one of its own calls this first
    bool Win();               // the win screen alone; no if that has happened before
    static void PlayHint();   // of the HintProvider that has a HintHelper beside it
    void PlayHintSoon();

private:
    bool _locksBack = true; // the host's Back is one of its quit buttons
    bool _hasWon = false;

    DESCRIBE(PageActivity, Component, WinScreen, _locksBack, ShowWinScreen, ExitGame)
};
