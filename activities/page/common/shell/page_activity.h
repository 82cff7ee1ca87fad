#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/must_be_on.h"
#include "engine/sound/clip.h"

namespace engine {
class Button;
class Speaker;
}

/// Base of every activity's manager, the component on the activity's outermost object. All activities end the same way,
/// whatever the child did: first the win screen, then a report of three stars, and neither comes twice. A speaker
/// button beside the Back button repeats what to do.
class PageActivity : public Component, public TaskGiver, public MustBeOn {
public:
    enum class GameplayProgress { Running, Complete, Quit };

    static inline Ref<PageActivity> Instance; // the activity made last
    /// Empty unless the running activity is of this class or interface.
    template <class T>
    static Maybe<T> Running()
    {
        return Maybe(dynamic_cast<T*>(Instance.Get()));
    }

    virtual void ShowWinScreen(); // calls ExitGame by itself
    void ExitGame();              // reports the three stars
    /// Call this as soon as the child has nothing left to do, before any praise. Leaving after that counts as finished.
    void Solved();
    virtual void PageSolved() {} // called when the page has got its last right answer
    void GiveUp();               // its data can't be played: tells the child and leaves
    bool HasWon() const { return _hasWon; }

    void SayTask() override;
    bool IsWaitingForChild() const override;
    HintSequence GetHints() override; // shows a right answer or, if none is known, what there is to choose from

    GameplayProgress gameplayProgress = GameplayProgress::Running;
    Ref<Object> WinScreen;

protected:
    void OnCreate() override; // overrides of this and of FindMistakes call the base first
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    bool Win();             // shows the win screen without calling ExitGame; false if already won or given up
    static void PlayHint(); // shows at once what to do; needs a HintHelper on the HintProvider's object
    void PlayHintSoon();
    virtual Routine TellTask(); // says all there is to say about the current step, with Tell()
    Routine Tell(Clip line);    // on a separate speaker, so that the child can play on meanwhile
    bool IsTelling() const { return bool(_telling); }

    /// False if nothing that the child can do now would have an effect. If that lasts, the child is told.
    virtual bool HasWayOn() const;

private:
    Clip _task;
    Ref<Button> _speaker;
    Ref<Speaker> _voice;
    Ref<Job> _telling;
    bool _locksBack = true; // also greys the app's own Back button during the ending
    bool _hasWon = false;

    DESCRIBE(PageActivity, Component, WinScreen, _task, _locksBack, ShowWinScreen, ExitGame)
};
